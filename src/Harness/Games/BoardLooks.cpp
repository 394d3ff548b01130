/*
 * Takes snapshots of what a board shows and compares them. LooksBelow maps the objects below a
 * root to their looks, and ChangedSince compares such a map with the present state. An Impression
 * goes by paths instead of pointers, so it can still be compared after the board was opened again
 * and its objects were replaced. PosedByClips and LoopingSounds add what the looks alone don't
 * tell.
 */
#include "Harness/Games/BoardLooks.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Animation/Skeleton.h"
#include "Engine/Sound/SoundClip.h"
#include "Engine/Sound/SoundSource.h"

#include <algorithm>
#include <ranges>

namespace Games {

// The angles are compared by the shortest turn, so 359.995 and 0 degrees count as the same. The
// picture or text and the colour have to match exactly.
bool Look::IsLike(const Look& other) const {
    return Distance(place, other.place) < 0.001f && Distance(scale, other.scale) < 0.001f &&
           std::abs(ShortestTurn(angle, other.angle)) < 0.01f && active == other.active && shows == other.shows &&
           color == other.color;
}

static Look LookOf(const Object& object) {
    Look look = {object.LocalPosition(), object.Scale(), object.LocalAngle(), object.IsActiveSelf(), {}, {}};
    // An enabled picture comes before a label. If neither shows anything, the text stays empty,
    // and Impression leaves such an object out.
    if (Ref<SpriteRenderer> picture = object.Get<SpriteRenderer>(); picture && picture->IsEnabled() && picture->_Sprite)
        std::tie(look.shows, look.color) = std::tuple(picture->_Sprite->Address(), picture->_Color * picture->Tint());
    else if (Ref<Label> label = object.Get<Label>(); label && label->IsEnabled())
        std::tie(look.shows, look.color) =
            std::tuple(label->_VisibleCharacters == 0 ? "" : label->_Text, label->_Color * label->Tint());
    return look;
}

static void Collect(const Object& object, Looks& looks) {
    // The root itself isn't noted, so moving the whole board changes no look, as the places are
    // those in the parent.
    for (const Ref<Object>& child : object.Children()) {
        looks[child] = LookOf(*child);
        Collect(*child, looks);
    }
}

Looks LooksBelow(const Object& object) {
    Looks looks;
    Collect(object, looks);
    return looks;
}

std::set<std::string> ChangedSince(const Looks& before, const Object& object) {
    std::set<std::string> paths;
    // Goes through the present objects. A pointer in the earlier map may belong to a destroyed
    // object, so it serves as a key and is never followed. An object that is new counts as
    // changed.
    for (const auto& [child, look] : LooksBelow(object))
        if (!before.contains(child) || !before.at(child).IsLike(look))
            paths.insert(child->Path());
    return paths;
}

std::set<Object*> PosedByClips(const Object& board) {
    std::set<Object*> posed;
    auto add = [&](Ref<Object> root, Ref<AnimationClip> clip) {
        if (!clip)
            return;
        // A clip names its objects relative to the owner of the figure or state machine, and "."
        // is that owner itself.
        for (const AnimationTrack& track : clip->tracks.all)
            if (track.property.name == "at" || track.property.name == "turn")
                posed.insert(track.object == "." ? root : root->Child(track.object));
    };
    for (const Ref<Skeleton>& figure : board.GetAllBelow<Skeleton>(true))
        for (const auto& [name, clip] : figure->_Animations)
            add(figure->Owner(), clip);
    for (const Ref<Animator>& machine : board.GetAllBelow<Animator>(true))
        for (const AnimatorState& state : machine->_States)
            add(machine->Owner(), state.clip);
    return posed;
}

std::vector<std::string> LoopingSounds() {
    std::vector<std::string> sounds;
    for (const Ref<SoundSource>& source : World::Current().FindComponents<SoundSource>())
        if (source->_Loop && source->IsPlaying() && source->_Clip)
            sounds.push_back(source->_Clip->Address());
    return sounds;
}

// Compares the places on the board and not those in the parent, because the parent may be another object than before.
Impression::Impression(const Object& board) {
    // The look is a copy, because its place, scale and angle are replaced below. What can't be
    // seen is left out: a board with a transparent object equals one without it.
    for (auto [object, look] : LooksBelow(board))
        if (object->IsActive() && !look.shows.empty() && look.color.a > 0 && object->WorldScale() != Vec2()) {
            std::tie(look.place, look.scale, look.angle) =
                std::tuple(object->BoardPosition(), object->WorldScale(), object->Angle());
            mLooks.emplace(object->Path(), look);
        }
    // A sound gets an empty look, so it is compared by its name alone. The prefix makes the name
    // readable in a message about the difference.
    for (const std::string& sound : LoopingSounds())
        mLooks.emplace("the sound " + sound, Look());
}

std::string Impression::Difference(const Impression& other, const std::set<std::string>& ignored, bool namesMatter) const {
    std::multimap<std::string, Look> left = other.mLooks;
    std::erase_if(left, [&](const auto& entry) { return ignored.contains(entry.first); });
    for (const auto& [path, look] : mLooks) {
        // Each entry here uses up one like it in the other impression. Two equal coins against one
        // therefore differ, even under the same path.
        auto [first, last] = namesMatter ? left.equal_range(path) : std::pair(left.begin(), left.end());
        if (auto same = std::find_if(first, last, [&look = look](const auto& entry) { return entry.second.IsLike(look); });
            same != last)
            left.erase(same);
        else if (!ignored.contains(path))
            return path;
    }
    // What remains is shown in the other impression and not here.
    return left.empty() ? "" : left.begin()->first;
}

std::set<std::string> Impression::Paths() const {
    auto paths = mLooks | std::views::keys;
    return {paths.begin(), paths.end()};
}

} // namespace Games
