/*
 * Plays a story in ten scenes, one for each accepted tap. PlayScene looks up the routine of
 * mNextScene in a table and holds the input locks until it ends. The routine changes pictures and
 * glows, moves the text on and readies what the player must tap next, mostly through BeginScene.
 * mText chooses the text and mColoredScene the scene whose colors it gets; ShowText joins the two.
 * A further scene, cSkipId, holds the pictures of the solved board.
 */
#include "StoryTheatre.h"

namespace com::quarrow::KH2_CH7_SC2_PZ5_Story_Puzzle {

COMPONENT(Sequence)
COMPONENT(StoryPuzzleManager, DisableInitialState)
COMPONENT(SequenceManager)

static constexpr int cSkipId = 10;
// One more than the highest index that a scene's routine uses: PassTheNight reads objects[5], so
// scene 4 needs 6. Raise the number when a routine uses a further object.
static constexpr size_t cObjectsUsed[] = {0, 5, 3, 1, 6, 0, 5, 2, 1, 1}; // by scene
static constexpr float cGlowSeconds = 1.2f;

// ---- The text ----

std::optional<std::string> ColorParts(std::string text, const std::vector<std::string>& colors) {
    // Fills the empty color tags in order, and strips the tags that have no color left. With the
    // one color "red", "<color=>a</color> <color=>b</color>" becomes "<color=red>a</color> b".
    // With more colors than tags there is no result.
    const std::string open = "<color=", openWhole = "<color=>", close = "</color>";
    size_t part = 0;
    for (size_t at = 0; (at = text.find(openWhole, at)) != text.npos; part++) {
        if (part < colors.size()) {
            text.insert(at + open.size(), colors[part]);
            // Steps past the start of the tag that was just filled. After the erasing below, the
            // search goes on from the same place, as the text has moved up.
            at += open.size();
            continue;
        }
        text.erase(at, openWhole.size());
        if (size_t end = text.find(close, at); end != text.npos)
            text.erase(end, close.size());
    }
    return colors.size() <= part ? std::optional(text) : std::nullopt;
}

void StoryPuzzleManager::ShowText() {
    // A negative mText stands for the text of the skipped puzzle. If the colors don't fit the
    // text, the old text stays.
    const LocaleString text = mText < 0 ? m_SkipText : EntryOf(m_Dialogues, mText);
    std::optional<std::string> colored = ColorParts(text.GetLocalized(), Scene(mColoredScene)._DialogueSequences);
    if (colored && _Dialogue)
        _Dialogue->_Text = *colored;
}

// The colors move on by one scene at each call, while the caller says how far the text goes. A
// routine that calls this twice would put the colors of all later scenes out of step.
void StoryPuzzleManager::TellMore(int texts) {
    mText += texts;
    mColoredScene++;
    ShowText();
}

// ---- What scenes are made of ----

static void BringOn(const Ref<Object>& object) { SetShown(object, true); }
static void TakeOff(const Ref<Object>& object) { SetShown(object, false); }
static Ref<Object> First(const std::vector<Ref<Object>>& objects) { return objects.empty() ? nullptr : objects.front(); }
static Ref<SpriteRenderer> PictureOf(const Ref<Object>& object) {
    return object ? object->GetBelow<SpriteRenderer>(true) : nullptr;
}

// Only readies the scene; its routine runs at the next tap that is accepted.
void StoryPuzzleManager::BeginScene(int id) {
    mNextScene = id;
    SetTouchable(Scene(id)._SequenceTrigger, true);
}

void StoryPuzzleManager::FadeGlows(const Objects& objects, bool in) {
    for (const Ref<Object>& object : objects) {
        if (in) {
            BringOn(object);
            Play(FadeTo(PictureOf(object), 1, cGlowSeconds));
        } else {
            // The object is hidden only when the fade has ended. Nothing waits for these fades, so
            // they run on beside the rest of the scene. The callback holds its own copy of the
            // reference, as the loop is over by then.
            Play(FadeTo(PictureOf(object), 0, cGlowSeconds, {.complete = [object] { TakeOff(object); }}));
        }
    }
}

void StoryPuzzleManager::SetVisible(const Objects& objects) {
    for (const Ref<Object>& object : objects) {
        BringOn(object);
        SetAlpha(PictureOf(object), 1);
    }
}

void StoryPuzzleManager::DisableInitialState(Ref<Object> object) {
    if (!object)
        return;
    // The object must stay active until it has faded, or it would vanish at once. Scene input is
    // off for those 1.4 seconds.
    Schedule([this, object]() -> Routine {
        Lock noInput = SceneInputOff();
        co_await Play(FadeTo(PictureOf(object), 0, 1.4f));
        object->SetActive(false);
    });
}

// ---- The board ----

bool StoryPuzzleManager::SetUp() {
    constexpr size_t cScenes = std::size(cObjectsUsed);
    if (_Sequences.size() < cScenes || std::ranges::count(_Sequences | std::views::take(cScenes), nullptr))
        return WrongData("_Sequences needs {} scenes", cScenes);
    for (size_t id = 0; id < cScenes; id++) { // a scene can do without some of its objects
        Objects& objects = Scene(id)._SequenceObjects;
        // Missing objects become null entries, so that the routines can use their fixed indexes.
        objects.resize(std::max(objects.size(), cObjectsUsed[id]));
    }
    return true;
}

void StoryPuzzleManager::LayOut() {
    mColoredScene = 0;
    // The first text is chosen here but shown only by BlowAway, at the first tap.
    mText = m_DialogueId;
    FadeGlows(Scene(0)._GlowStates, true);
    BeginScene(0);
}

void StoryPuzzleManager::ShowSolved() {
    SetShown(BlackOverlay, false);
    // The value that mColoredScene also has after the last scene is played.
    mColoredScene = cSkipId - 1;
    mText = -1;
    ShowText();
    const Objects& objects = Scene(cSkipId)._SequenceObjects;
    // Shows the last three objects: of five, those at 2, 3 and 4. Adding to i, rather than taking
    // 3 from the unsigned size, keeps a list of fewer than three from wrapping round; all of it is
    // shown.
    for (size_t i = 0; i < objects.size(); i++)
        SetShown(objects[i], i + 3 >= objects.size());
    SetVisible(Scene(cSkipId)._GlowStates);
}

void StoryPuzzleManager::Tap() {
    if (TakesInput())
        Schedule(PlayScene());
}

// ---- The scenes ----

Routine StoryPuzzleManager::PlayScene() {
    // The place in this table is the scene's id, so its order must match _Sequences and
    // cObjectsUsed.
    static constexpr Routine (StoryPuzzleManager::* cScenes[])() = {
        &StoryPuzzleManager::BlowAway,    &StoryPuzzleManager::WakeAndSend,  &StoryPuzzleManager::Grow,
        &StoryPuzzleManager::Travel,      &StoryPuzzleManager::PassTheNight, &StoryPuzzleManager::Wake,
        &StoryPuzzleManager::OpenTheDoor, &StoryPuzzleManager::Shrink,       &StoryPuzzleManager::Bloom,
        &StoryPuzzleManager::End};
    // Both locks last until the scene's routine is done. A trigger that BeginScene readies near
    // its end therefore can't start the next scene early.
    Lock busy = Busy(), noInput = SceneInputOff();
    PlaySound(_InteractionAudio);
    co_await (this->*cScenes[mNextScene])();
}

Routine StoryPuzzleManager::BlowAway() {
    const Sequence& scene = Scene(0);
    ShowText();
    FadeGlows(scene._SequenceObjects, false);
    FadeGlows(scene._GlowStates, false);
    SetTouchable(scene._SequenceTrigger, false);
    FadeGlows(Scene(1)._GlowStates, true);
    BeginScene(1);
    // Makes this a routine although it waits for nothing. Its fades go on after it has ended.
    co_return;
}

// Two pictures blink in turn. Then something flies off, and lies there as another.
Routine StoryPuzzleManager::WakeAndSend() {
    const Sequence& scene = Scene(1);
    const Objects& objects = scene._SequenceObjects;
    SetTouchable(scene._SequenceTrigger, false);
    for (int blink = 0; blink < 2; blink++) {
        // Each picture shows for a quarter of a second and a pause of the same length follows the
        // pair, so the two rounds last 1.5 seconds.
        for (int picture : {0, 1}) {
            BringOn(objects[picture]);
            co_await Seconds(0.25);
            TakeOff(objects[picture]);
        }
        co_await Seconds(0.25);
    }
    co_await Seconds(0.5);
    BringOn(objects[2]);
    BringOn(objects[3]);
    // The flight ends at a fixed offset from objects[4], the picture that then fades in for the
    // one that flew. Without that object the landing is the board's origin.
    const Vec2 landing = objects[4] ? objects[4]->BoardPosition() + Vec2(-2.85f, 1.4f) : Vec2();
    co_await Play(BoardMoveTo(objects[3], landing, 1.6f));
    for (const Ref<Object>& object : {First(scene._GlowStates), objects[2], objects[3]})
        TakeOff(object);
    BringOn(objects[4]);
    co_await Play(FadeTo(PictureOf(objects[4]), 1, 0.9f));
    TellMore();
    BeginScene(2);
}

Routine StoryPuzzleManager::Grow() {
    const Sequence& scene = Scene(2);
    TakeOff(scene._SequenceObjects[0]);
    TakeOff(scene._SequenceObjects[1]);
    BringOn(scene._SequenceObjects[2]);
    SetTouchable(scene._SequenceTrigger, false);
    // These glows stay until Travel takes the first of them off.
    FadeGlows(scene._GlowStates, true);
    co_await Seconds(0.8);
    TellMore(1);
    BeginScene(3);
}

Routine StoryPuzzleManager::Travel() {
    const Sequence& scene = Scene(3);
    const Objects& objects = scene._SequenceObjects;
    SetTouchable(scene._SequenceTrigger, false);
    TakeOff(First(Scene(2)._GlowStates));
    // The move is relative, so it depends on where the object stands when the scene begins.
    co_await Play(BoardMoveTo(objects[0], {-3.2f, 0.38f}, 2, {.relative = true}));
    // The first four objects belong to the journey and go; those from the fifth on show the
    // arrival. With four or fewer, nothing new appears.
    for (size_t i = 0; i < objects.size(); i++)
        SetShown(objects[i], i >= 4);
    FadeGlows(scene._GlowStates, true);
    TellMore();
    BeginScene(4);
}

Routine StoryPuzzleManager::PassTheNight() {
    const Sequence& scene = Scene(4);
    const Objects& objects = scene._SequenceObjects;
    TakeOff(First(Scene(3)._GlowStates));
    TakeOff(objects[0]);
    BringOn(objects[1]);
    co_await Seconds(0.8);
    TakeOff(objects[1]);
    BringOn(objects[2]);
    co_await Seconds(0.9);
    TakeOff(objects[2]);
    BringOn(objects[3]);
    co_await Seconds(1);
    SetShown(BlackOverlay, true);
    // The wait must reach full black, because the change of pictures, glows and text below is
    // hidden by it.
    co_await Play(FadeTo(BlackOverlay, 1, 2.2f));
    TakeOff(objects[4]);
    BringOn(objects[5]);
    SetVisible(scene._GlowStates);
    TellMore(1);
    co_await Play(FadeTo(BlackOverlay, 0, 2));
    // Switched off only after it has faded out, or the board would appear with a jump.
    SetShown(BlackOverlay, false);
    BeginScene(5);
}

Routine StoryPuzzleManager::Wake() {
    const Sequence& scene = Scene(5);
    SetTouchable(scene._SequenceTrigger, false);
    FadeGlows(scene._SequenceObjects, false);
    FadeGlows(scene._GlowStates, true);
    TellMore();
    BeginScene(6);
    co_return;
}

Routine StoryPuzzleManager::OpenTheDoor() {
    const Sequence& scene = Scene(6);
    const Objects& objects = scene._SequenceObjects;
    SetTouchable(scene._SequenceTrigger, false);
    BringOn(objects[2]);
    // Begins at the fifth object. SetUp has made the list at least five long, so the range is
    // valid even in a scene with fewer objects.
    FadeGlows({objects.begin() + 4, objects.end()}, false);
    PlaySound(_FadeOutAudio);
    // Not awaited itself, but it lasts as long as the fade below, so both are over before the
    // pictures change.
    Play(BoardMoveTo(objects[2], {0.9f, 0}, 1.5f, {.relative = true}));
    co_await Play(FadeTo(PictureOf(objects[3]), 0, 1.5f));
    BringOn(objects[1]);
    for (int i : {2, 3, 4})
        TakeOff(objects[i]);
    FadeGlows(scene._GlowStates, true);
    TellMore(1);
    BeginScene(7);
}

Routine StoryPuzzleManager::Shrink() {
    const Sequence& scene = Scene(7);
    SetTouchable(scene._SequenceTrigger, false);
    TakeOff(scene._SequenceObjects[1]);
    // A relative change: an object at scale 1 ends at 0.6.
    co_await Play(ScaleTo(scene._SequenceObjects[0], Vec2(-0.4f, -0.4f), 1.2f, {.relative = true}));
    FadeGlows(scene._GlowStates, true);
    TellMore();
    BeginScene(8);
    // Besides the trigger of scene 8, the collider of its first object is switched on, if there is
    // such an object.
    if (Ref<Object> object = Scene(8)._SequenceObjects[0])
        SetTouchable(object->Get<BoxCollider>(), true);
}

Routine StoryPuzzleManager::Bloom() {
    const Sequence& scene = Scene(8);
    // Leaves just the last object shown. SetUp gives this scene at least one entry, which back()
    // needs.
    ShowOnly(scene._SequenceObjects, scene._SequenceObjects.back());
    TellMore();
    FadeGlows(scene._GlowStates, true);
    // Set by hand instead of through BeginScene, because the last scene is started with the vine's
    // trigger and not with one of its own.
    mNextScene = 9;
    SetTouchable(m_VineInteractionTrigger, true);
    co_return;
}

Routine StoryPuzzleManager::End() {
    FadeGlows(Scene(8)._GlowStates, false);
    SetTouchable(m_VineInteractionTrigger, false);
    BringOn(Scene(9)._SequenceObjects[0]);
    TellMore();
    // Leaves the last picture and text on view for a moment before the puzzle is reported as
    // completed.
    co_await Seconds(0.8);
    Completed();
}

} // namespace com::quarrow::KH2_CH7_SC2_PZ5_Story_Puzzle
