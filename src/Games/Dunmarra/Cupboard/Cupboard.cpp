/*
 * Runs a search through the pages of a notebook. An item hands its tap to CupboardPuzzle::Tap,
 * which ignores it, schedules a miss or starts a find; a find ends by rewriting the text and
 * checking whether the page is done, which turns the page or completes the puzzle. The iscollected
 * flags of the items are the shared record: the text, the attached things and the end of a page
 * all go by them. mPage decides whose items count, so InitLevels has to follow each change to it.
 */
#include "Cupboard.h"

#include "Games/Mechanics/Searching.h"

namespace quarrow::dunmarra::puzzle_ch2::cupboard {

COMPONENT(CupboardClickableItems)
COMPONENT(CupboardPuzzle)

static constexpr int cWrongTapsAllowed = 5, cCountFrom = 5, cSkippedTextId = 12137;
static constexpr size_t cTurnFrames = 3, cTurnedFrame = 3, cRestFrame = 4;
static constexpr float cFadeSeconds = 0.5f;

// ---- A thing in the cupboard ----

void CupboardClickableItems::Created() {
    // Through the events the board reaches the items of all pages, not just the open one. A reset
    // clears the flag alone; picture and area come back when InitLevels opens the item's page.
    Game()->SkipAllLevels.Listen(this, [this] { SetCollected(true); });
    Game()->ResetAllLevels.Listen(this, [this] { iscollected = false; });
}

std::string CupboardClickableItems::GetLocalizationName() const {
    return (localid && !defaultstring.empty() ? LocaleString{localid, defaultstring} : LocaleString{-1, objectname})
        .GetLocalized();
}

void CupboardClickableItems::SetCollected(bool collected) {
    // A nameless decoy can't be collected. It therefore belongs outside the lists of the pages, as
    // CheckCurrentLevelFinish would wait for it without end.
    if (GetLocalizationName().empty())
        return;
    iscollected = collected;
    Area()->SetEnabled(!collected);
    Picture()->_Color = {1, 1, 1, collected ? 0.0f : 1.0f};
}

void CupboardClickableItems::OnPointerClick(PointerEvent&) { Game()->Tap(this); }

// ---- The board ----

CupboardPuzzle::CupboardPuzzle()
    : Puzzle({.id = "DQ_CH2_SC3_PZ4_Cupboard_HOG",
              .completion = cButtonsBackLast,
              .hides = Buttons::Reset,
              .pausesUnder = cAnyCover}) {}

bool CupboardPuzzle::SetUp() {
    for (Leveldata& page : levels)
        std::erase(page.cupboardClickableItems, nullptr);
    // A page ends with a find, so one without items could not be finished.
    std::erase_if(levels, [](const Leveldata& page) { return page.cupboardClickableItems.empty(); });
    return !levels.empty() || WrongData("levels needs a page with cupboardClickableItems");
}

void CupboardPuzzle::LayOut() {
    mPage = mMissesInARow = 0;
    // The flags have to be cleared before InitLevels, which writes the text from them.
    ResetAllLevels.Raise();
    InitLevels();
}

void CupboardPuzzle::ShowTexts() {
    if (!IsSolved()) // the text of a skip stays
        LocalizeallStrings();
}

void CupboardPuzzle::Paused(bool paused) {
    if (paused)
        OnPause();
}

void CupboardPuzzle::ShowSolved() {
    PutToRest();
    SkipAllLevels.Raise();
    // The colour is set whole because a page turn that was cut short may have left this label
    // faded.
    pagetext[0]->_Color = {0, 0, 0};
    pagetext[0]->_Text = LocaleString{cSkippedTextId, skipfinaltext}.GetLocalized();
}

void CupboardPuzzle::Tap(Ref<CupboardClickableItems> item) {
    if (!TakesInput() || (item->isattachedtoanotherobject && !(item->attachedobject && item->attachedobject->iscollected)))
        return;
    std::string word = item->GetLocalizationName();
    // An attached thing gets here once its carrier has been found, and is a miss from then on,
    // like a nameless thing or one from another page.
    if (item->isattachedtoanotherobject || word.empty() || !std::ranges::count(levels[mPage].cupboardClickableItems, item))
        Schedule(OnWrongitemclicked(item));
    else if (PageText().find(word) != std::string::npos)
        mFind = Schedule(TrailToNote(item));
}

Routine CupboardPuzzle::TrailToNote(Ref<CupboardClickableItems> item) {
    Lock busy = Busy(), noClose = Hide(Buttons::Close);
    mMissesInARow = 0;
    particle->Owner()->SetBoardPosition(note->BoardPosition());
    trail->_Time = 0.3f;
    co_await FlyTrail(this, particle->Owner(), BoardMoveTo(particle->Owner(), item->Owner()->BoardPosition(), speedofparticle));

    // From here to CheckCurrentLevelFinish nothing waits, so a find is either called off whole
    // during the flight or counted whole.
    noClose = {};
    item->iscollected = true;
    item->Area()->SetEnabled(false);
    TweenTicket fade = Play(FadeTo(item->Picture(), 0, cFadeSeconds));
    LocalizeallStrings();
    PlaySound(correctobjectsound);
    CheckCurrentLevelFinish();
    // Keeps the board busy until the thing has faded.
    co_await fade;
}

// A find whose spark still flies is called off: the thing stays to be found.
void CupboardPuzzle::OnPause() {
    // The spark is active while it flies. Once it has landed the find counts, and its fade may run
    // on.
    if (particle->Owner()->IsActiveSelf())
        mFind.Stop();
}

Routine CupboardPuzzle::OnWrongitemclicked(Ref<CupboardClickableItems> item) {
    Lock busy = Busy();
    crossmark->Owner()->SetPosition(item->Area()->Bounds().Centre());
    PlaySound(wrongobjectsound);
    Play(ShakePosition(item->Owner(), item->shakepos, item->shakeduration,
                       {.aSecond = item->shakevibrato, .randomness = item->shakerandomness}));
    co_await ShowMark(this, crossmark, {.in = cFadeSeconds, .stays = item->shakeduration});
    // Awaited, so the lock of this last miss holds through the countdown as well. CountDown then
    // sets the count back to zero.
    if (++mMissesInARow == cWrongTapsAllowed)
        co_await CountDown();
}

Routine CupboardPuzzle::CountDown() {
    ShowCountDown(true);
    for (int number = cCountFrom; number > 0; number--) {
        SetText(countDowntxt, timerString.Format(std::to_string(number)));
        // With a displayDuration of 0.6 the first number stays for 1.6 seconds, the middle ones
        // for 1.1 and the last for 0.6, which makes 5.5 in all.
        co_await Seconds(displayDuration + (number == cCountFrom ? 0.5 : 0) + (number > 1 ? 0.5 : 0));
    }
    ShowCountDown(false);
    mMissesInARow = 0;
}

void CupboardPuzzle::CheckCurrentLevelFinish() {
    if (!std::ranges::all_of(levels[mPage].cupboardClickableItems, &CupboardClickableItems::iscollected))
        return;
    if (mPage + 1 == std::ssize(levels))
        Completed();
    else
        Schedule(PageChangingAnimation());
}

Routine CupboardPuzzle::PageChangingAnimation() {
    Lock busy = Busy();
    co_await Seconds(EntryOf(animationDelaytime, 0));
    PlaySound(pageturningsound);
    TweenTicket fade = Play(FadeTo(pagetext[0], 0, cFadeSeconds));
    for (size_t frame = 0; frame < cTurnFrames; frame++) {
        ObjectstoTurnOnandOff(frame);
        // Entry 0 was the wait before the turn, so the frames use entries 1 to 3.
        co_await Seconds(EntryOf(animationDelaytime, frame + 1) + animationIncrementTime);
    }
    ObjectstoTurnOnandOff(cTurnedFrame);
    mPage++;
    InitLevels();
    // Short frames can end before the half second of this fade is over, and it would then work
    // against the one that brings in the new text.
    fade.Kill();
    Play(FadeTo(pagetext[0], 1, cFadeSeconds));
}

void CupboardPuzzle::InitLevels() {
    for (const Ref<CupboardClickableItems>& item : levels[mPage].cupboardClickableItems) {
        item->SetCollected(false);
        item->SetEnabled(true);
    }
    LocalizeallStrings();
}

std::string CupboardPuzzle::PageText() const {
    return LocaleString{levels[mPage].localid, levels[mPage].initpagevalues}.GetLocalized();
}

// The words of what has been found are marked wherever they stand, but not within a longer one of them, or in a tag.
void CupboardPuzzle::LocalizeallStrings() {
    std::set<std::string, std::greater<>> found; // "key ring" comes before "key"
    for (const Ref<CupboardClickableItems>& item : levels[mPage].cupboardClickableItems)
        if (item->iscollected)
            found.insert(item->GetLocalizationName());
    // An empty word would match at every position.
    found.erase("");
    std::string text = PageText();
    for (size_t at = 0; at < text.size(); at++) {
        // Jumps to the end of a tag, so that a word inside it isn't marked. A '<' that no '>'
        // follows is read as plain text.
        if (size_t end = text.find('>', at); text[at] == '<' && end != text.npos)
            at = end;
        auto word = std::ranges::find_if(found, [&](auto& each) { return text.compare(at, each.size(), each) == 0; });
        if (word != found.end()) {
            const std::string marked = EntryOf(black, 0) + *word + EntryOf(black, 1);
            text.replace(at, word->size(), marked);
            // Steps to the last character of the marked word, so that it isn't marked again. With
            // the tags <b> and </b>, "key" becomes 10 characters long, and the loop goes on at the
            // eleventh.
            at += marked.size() - 1;
        }
    }
    for (const Ref<Label>& label : pagetext)
        label->_Text = text;
}

void CupboardPuzzle::ShowCountDown(bool shown) {
    SetShown(countDowntxt, shown);
    SetShown(countdownobj, shown);
}

void CupboardPuzzle::PutToRest() {
    SetShown(particle, false);
    SetShown(crossmark, false);
    ShowCountDown(false);
    ObjectstoTurnOnandOff(cRestFrame);
}

void CupboardPuzzle::ObjectstoTurnOnandOff(size_t frame) const {
    PageTurnAnimationData change = EntryOf(pageTurnAnimationDatas, static_cast<int64_t>(frame));
    ShowAll(change.objectstoturnon, true);
    // Comes second, so a thing in both lists ends up hidden.
    ShowAll(change.objectstoturnoff, false);
}

} // namespace quarrow::dunmarra::puzzle_ch2::cupboard
