/*
 * Puts portraits on the stage and fades them in and out. What is shown last is kept in the
 * character's mState, so a later Show can change just the portrait, the position or the facing.
 * Show makes the image on first use and then moves that one about, until Hide gives it up.
 */
#include "Flow/Dialogue/Stage.h"

#include "Engine/Base/Log.h"
#include "Engine/Core/Objects/World.h"
#include "Engine/UI/Image.h"

#include <algorithm>

namespace Flow {

COMPONENT(Stage)

Ref<Stage> Stage::GetActiveStage() { return World::Current().FindComponent<Stage>(); }

void Stage::Show(Ref<Character> character, Ref<Sprite> portrait, const std::string& position, FacingDirection facing) {
    Character::PortraitState& state = character->mState;
    if (!position.empty()) {
        auto place = std::ranges::find_if(positions, [&](const Ref<Object>& one) { return one && one->Name() == position; });
        if (place != positions.end())
            state.position = *place;
        else
            LogError("{} has no position {}", Who(), position);
    }
    if (!state.position && !positions.empty())
        state.position = positions.front();
    if (portrait)
        state.portrait = portrait;
    else if (!state.portrait && !character->portraits.empty())
        state.portrait = character->portraits.front();
    if (facing != FacingDirection::None)
        state.facing = facing;
    // What was passed has been stored in mState by now, so it counts for a later Show even when
    // this one ends here.
    if (!state.position || !portraitTemplate)
        return LogError("{} has no positions or no portraitTemplate", Who());

    bool isNew = !state.image;
    if (isNew)
        state.image = portraitTemplate->Copy(state.position);
    state.image->SetParent(state.position, Keep::LocalPlacement);
    state.image->SetActive(true);
    Ref<Image> image = state.image->Get<Image>();
    image->_Sprite = state.portrait;
    // Flips only when both directions are known and differ.
    image->_FlipX = state.facing != FacingDirection::None && character->portraitsFace != FacingDirection::None &&
                    state.facing != character->portraitsFace;
    // A new image starts unseen; one already there fades on from its present alpha.
    if (isNew)
        image->_Color.a = 0;
    Play(FadeTo(image, 1, fadeDuration));
    if (std::ranges::find(mCharacters, character) == mCharacters.end())
        mCharacters.push_back(character);
}

void Stage::Hide(Ref<Character> character) {
    std::erase(mCharacters, character);
    Character::PortraitState& state = character->mState;
    // The character lets go of the image before the fade, so a Show meanwhile makes a new copy
    // instead of one about to be destroyed.
    if (Ref<Object> image = std::exchange(state.image, nullptr))
        Play(FadeTo(image->Get<Image>(), 0, fadeDuration, {.complete = [image] {
                        if (image)
                            image->Destroy();
                    }}));
}

} // namespace Flow
