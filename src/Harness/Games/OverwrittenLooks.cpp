/*
 * Finds the looks given by content that are overwritten while a board opens. Each property pairs a
 * change with a way to read the same thing back as floats. The change is made on the content, the
 * board is opened, and two readings of each object are compared: one from just before the puzzle's
 * object becomes active, one from after the opening. What still changes half a second later is
 * left out. An empty reading means that the object lacks the property, and readings of different
 * lengths are never reported.
 */
#include "Harness/Games/OverwrittenLooks.h"

#include "Harness/Games/BoardLooks.h"
#include "Harness/Games/ContentChanges.h"

#include <regex>

namespace Games {

using Values = LookProperty::Values;

// ---- The properties ----

static Values Switch(bool on) { return {on ? 1.0f : 0.0f}; }

static LookProperty OfPictures(const std::string& name, const std::function<void(Drawable&)>& change,
                               const std::function<Values(const Drawable&)>& read) {
    return {name,
            [change](Object& object) {
                if (Ref<Drawable> picture = object.Get<Drawable>())
                    change(*picture);
            },
            [read](const Object& object) {
                Ref<Drawable> picture = object.Get<Drawable>();
                return picture ? read(*picture) : Values();
            }};
}

// Reads as 1 while the object shows the other sprite, and as 0 once something else has replaced
// it. Both functions hold the shared pointer, so the sprite lives as long as the property does.
static LookProperty OfSprites() {
    std::shared_ptr<Sprite> other = Assets::Current().Load<Sprite>("tile:white:?", "a test");
    return {"picture",
            [other](Object& object) {
                if (Ref<SpriteRenderer> picture = object.Get<SpriteRenderer>())
                    picture->_Sprite = other.get();
            },
            [other](const Object& object) {
                Ref<SpriteRenderer> picture = object.Get<SpriteRenderer>();
                return picture ? Switch(picture->_Sprite == other.get()) : Values();
            }};
}

static void ChangeColor(Drawable& picture) {
    // Each part moves towards the middle, so it stays between 0 and 1 and still differs by far
    // more than AreSame ignores: 1 becomes 0.9, 0 becomes 0.1, and 0.5 becomes 0.4.
    for (float* part : {&picture._Color.r, &picture._Color.g, &picture._Color.b, &picture._Color.a})
        *part += *part < 0.5f ? 0.1f : -0.1f;
}

// Many boards are refused without their pieces, so everything else is hidden separately.
static LookProperty Hiding(const std::string& name, bool pieces) {
    // The flag splits the objects into two groups without overlap: those with a game's component
    // among the ones found here, and the rest. An object of the other group is neither hidden nor
    // read.
    auto applies = [pieces](const Object& object) {
        return pieces == std::ranges::any_of(object.GetAllBelow<Component>(true),
                                             [](const Ref<Component>& part) { return IsOfAGame(part->Type().name); });
    };
    return {name,
            [applies](Object& object) {
                if (applies(object))
                    object.SetActive(false);
            },
            [applies](const Object& object) { return applies(object) ? Switch(object.IsActiveSelf()) : Values(); }};
}

std::vector<LookProperty> LookProperty::All() {
    return {
        {"place", [](Object& object) { object.SetLocalPosition(object.LocalPosition() + Vec2(0.11f, 0.07f)); },
         [](const Object& object) { return Values{object.LocalPosition().x, object.LocalPosition().y}; }},
        {"angle", [](Object& object) { object.SetLocalAngle(object.LocalAngle() + 7); },
         [](const Object& object) { return Values{object.LocalAngle()}; }},
        {"scale", [](Object& object) { object.SetScale(object.Scale() * 0.9f); },
         [](const Object& object) { return Values{object.Scale().x, object.Scale().y}; }},
        OfSprites(),
        OfPictures("colour", ChangeColor,
                   [](const Drawable& picture) {
                       return Values{picture._Color.r, picture._Color.g, picture._Color.b, picture._Color.a};
                   }),
        OfPictures(
            "order", [](Drawable& picture) { picture._Order++; },
            [](const Drawable& picture) { return Values{static_cast<float>(picture._Order)}; }),
        OfPictures(
            "renderer switched on or off", [](Drawable& picture) { picture.SetEnabled(!picture.IsEnabled()); },
            [](const Drawable& picture) { return Switch(picture.IsEnabled()); }),
        {"shown by content, now hidden", [](Object& object) { object.SetActive(true); },
         [](const Object& object) { return Switch(object.IsActiveSelf()); }},
        Hiding("hidden by content, now shown", false),
        Hiding("pieces hidden by content, now shown", true),
    };
}

// ---- The opening ----

static void ForEachBelow(const Object& object, const std::function<void(Object&)>& call) {
    static const std::set<std::string> cFrame = {"Backdrop", "Panel", "Plaque"}; // the kit's, round every board
    for (const Ref<Object>& child : object.Children())
        if (!cFrame.contains(child->Name())) {
            // The parent comes before its children. A frame object is skipped with everything
            // below it, because the descent is inside the condition too. The starting object
            // itself is never passed on.
            call(*child);
            ForEachBelow(*child, call);
        }
}

static bool AreSame(const Values& some, const Values& others) {
    return std::ranges::equal(some, others, [](float one, float other) { return std::abs(one - other) < 0.001f; });
}

std::string OverwrittenAtTheOpening(const LookProperty& property, Object& content, BoardTrial& trial) {
    StartLook before;
    // This has to come before the change, because PutBack needs the values that content had until
    // then.
    before.Remember(content);
    ForEachBelow(content, property.change);

    struct Part {
        Ref<Object> object;
        Values given, opened;
    };
    std::vector<Part> parts;
    // Until the puzzle's object is active, each frame replaces the readings of the one before. So
    // the last ones left are what content gave, before the active board could write anything.
    trial.play.BeforeEachFrame([&] {
        Ref<Puzzle> game = World::Current().FindComponent<Puzzle>(true);
        if (!game || game->Owner()->IsActiveSelf())
            return;
        parts.clear();
        ForEachBelow(*game->Owner(), [&](Object& object) { parts.push_back({&object, property.read(object), {}}); });
    });
    trial.Open();
    // The function refers to local variables, so it mustn't stay in the play, which lives on after
    // this call.
    trial.play.BeforeEachFrame({});
    before.PutBack(content);
    if (!trial.play.Holds("running"))
        return "unknown, because the board is refused if this is changed everywhere";

    const Object& board = *trial.Game()->Owner();
    const std::set<Object*> posed = PosedByClips(board);
    std::erase_if(parts, [&](const Part& part) { return !part.object || posed.contains(part.object); });
    for (Part& part : parts)
        part.opened = property.read(*part.object);
    trial.play.Wait(0.5);
    std::set<std::string> names;
    for (const auto& [object, given, opened] : parts) {
        // Example for an x that content has set to 1.11: if it is 1 after the opening and still 1
        // now, it was overwritten. If it is 1.3 by now, the object is moving, and the difference
        // proves nothing. An object that is gone by now counts as changing too, which also keeps
        // the null reference from being used below.
        const bool changesByItself = !object || !AreSame(opened, property.read(*object));
        const bool isComparable = given.size() == opened.size(); // not if the board has put its first pieces into a group
        // The board's own path and the slash after it are cut off. Numbers become stars, so that
        // "Slots/Slot1" and "Slots/Slot12" give the single name "Slots/Slot*".
        if (isComparable && !changesByItself && !AreSame(given, opened))
            names.insert(std::regex_replace(object->Path().substr(board.Path().size() + 1), std::regex("[0-9]+"), "*"));
    }
    return fmt::format("{}", fmt::join(names, ", "));
}

} // namespace Games
