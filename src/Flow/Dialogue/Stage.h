#pragma once
#include "Flow/Dialogue/Character.h"

namespace Flow {

// Where characters stand while they talk. Its positions are objects by name, "Left", "Middle", "Right"; a portrait is a copy
// of the image template.
class Stage : public Component {
public:
    std::vector<Ref<Object>> FIELD(positions);
    Ref<Object> FIELD(portraitTemplate); // has an Image
    float FIELD(fadeDuration, 0.5f);     // seconds

    static Ref<Stage> GetActiveStage(); // the scene's first; there may be none
    const std::vector<Ref<Character>>& CharactersOnStage() const { return mCharacters; }

    // An empty argument leaves that part of the character as it was.
    void Show(Ref<Character> character, Ref<Sprite> portrait, const std::string& position, FacingDirection facing);
    void Hide(Ref<Character> character);

private:
    std::vector<Ref<Character>> mCharacters;
};

} // namespace Flow
