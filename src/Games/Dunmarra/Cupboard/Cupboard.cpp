#include "Cupboard.h"

#include "Games/Mechanics/Searching.h"

#include <cctype>

namespace quarrow::dunmarra::puzzle_ch2::cupboard {

COMPONENT(CupboardClickableItems)
COMPONENT(CupboardPuzzle)

static constexpr int cWrongTapsAllowed = 5, cCountFrom = 5, cSkippedTextId = 12137;
static constexpr size_t cTurnFrames = 3, cTurnedFrame = 3, cRestFrame = 4;
static constexpr float cFadeSeconds = 0.5f;

// ---- Words ----

// Only letters of scripts that put spaces between words. In other scripts, such as Chinese, a word may begin anywhere.
static bool IsLetter(uint32_t c) {
    return c < 0x80 ? std::isalnum(c) : (c >= 0xc0 && c < 0x600) || (c >= 0x620 && c < 0x6d4) || (c >= 0x1e00 && c < 0x2000);
}

static bool StandsWholeAt(std::string_view text, size_t at, const std::string& word) {
    if (!text.substr(at).starts_with(word))
        return false;
    auto before = PlainText(text.substr(0, at)).characters, after = PlainText(text.substr(at + word.size())).characters;
    return (before.empty() || !IsLetter(before.back())) && (after.empty() || !IsLetter(after.front()));
}

// The length of the tag that begins here, or 0.
static size_t LengthOfTag(std::string_view text, size_t at) {
    size_t end = text[at] == '<' ? text.find('>', at) : text.npos;
    return end == text.npos ? 0 : end + 1 - at;
}

static bool StandsWhole(std::string_view text, const std::string& word) {
    for (size_t at = 0; at < text.size(); at += std::max<size_t>(LengthOfTag(text, at), 1))
        if (StandsWholeAt(text, at, word))
            return true;
    return false;
}

std::string MarkWords(std::string_view text, const std::map<std::string, bool>& words, const std::string& before,
                      const std::string& after) {
    std::set<std::string> parts; // parts of longer words only, such as the key in "3 keys"
    for (const auto& [word, found] : words)
        if (!StandsWhole(text, word))
            parts.insert(word);
    std::string marked;
    for (size_t at = 0, length; at < text.size(); at += length) {
        length = std::max<size_t>(LengthOfTag(text, at), 1);
        bool isFound = false;
        for (const auto& [word, found] : words)
            if (word.size() >= length &&
                (parts.contains(word) ? text.substr(at).starts_with(word) : StandsWholeAt(text, at, word)))
                std::tie(length, isFound) = std::pair(word.size(), found);
        std::string part(text.substr(at, length));
        marked += isFound ? before + part + after : part;
    }
    return marked;
}

// ---- A thing in the cupboard ----

void CupboardClickableItems::Created() {
    Game()->SkipAllLevels.Listen(this, [this] { SetCollected(true); });
    Game()->ResetAllLevels.Listen(this, [this] { iscollected = false; });
}

std::string CupboardClickableItems::GetLocalizationName() const {
    return (localid && !defaultstring.empty() ? LocaleString{localid, defaultstring} : LocaleString{-1, objectname})
        .GetLocalized();
}

void CupboardClickableItems::SetCollected(bool collected) {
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
    std::erase_if(levels, [](const Leveldata& page) { return page.cupboardClickableItems.empty(); });
    return !levels.empty() || WrongData("levels needs a page with cupboardClickableItems");
}

void CupboardPuzzle::LayOut() {
    pagenumber = wrongcount = 0;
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
    pagetext[0]->_Color = {0, 0, 0};
    pagetext[0]->_Text = LocaleString{cSkippedTextId, skipfinaltext}.GetLocalized();
}

void CupboardPuzzle::Tap(Ref<CupboardClickableItems> item) {
    if (!TakesInput() || (item->isattachedtoanotherobject && !(item->attachedobject && item->attachedobject->iscollected)))
        return;
    std::string word = item->GetLocalizationName();
    if (item->isattachedtoanotherobject || word.empty() || !std::ranges::count(levels[pagenumber].cupboardClickableItems, item))
        Schedule(OnWrongitemclicked(item));
    else if (PageText().find(word) != std::string::npos)
        mFind = Schedule(TrailToNote(item));
}

Routine CupboardPuzzle::TrailToNote(Ref<CupboardClickableItems> item) {
    Lock busy = Busy(), noClose = Hide(Buttons::Close);
    wrongcount = 0;
    particle->Owner()->SetBoardPosition(note->BoardPosition());
    trail->_Time = 0.3f;
    co_await FlyTrail(this, particle->Owner(), BoardMoveTo(particle->Owner(), item->Owner()->BoardPosition(), speedofparticle));

    noClose = {};
    item->iscollected = true;
    item->Area()->SetEnabled(false);
    TweenTicket fade = Play(FadeTo(item->Picture(), 0, cFadeSeconds));
    LocalizeallStrings();
    PlaySound(correctobjectsound);
    CheckCurrentLevelFinish();
    co_await fade;
}

// A find whose spark still flies is called off: the thing stays to be found.
void CupboardPuzzle::OnPause() {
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
    if (++wrongcount == cWrongTapsAllowed)
        co_await CountDown();
}

Routine CupboardPuzzle::CountDown() {
    ShowCountDown(true);
    for (int number = cCountFrom; number > 0; number--) {
        SetText(countDowntxt, timerString.Format(std::to_string(number)));
        co_await Seconds(displayDuration + (number == cCountFrom ? 0.5 : 0) + (number > 1 ? 0.5 : 0));
    }
    ShowCountDown(false);
    wrongcount = 0;
}

void CupboardPuzzle::CheckCurrentLevelFinish() {
    if (!std::ranges::all_of(levels[pagenumber].cupboardClickableItems, &CupboardClickableItems::iscollected))
        return;
    if (pagenumber + 1 == std::ssize(levels))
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
        co_await Seconds(EntryOf(animationDelaytime, frame + 1) + animationIncrementTime);
    }
    ObjectstoTurnOnandOff(cTurnedFrame);
    pagenumber++;
    InitLevels();
    fade.Kill();
    Play(FadeTo(pagetext[0], 1, cFadeSeconds));
}

void CupboardPuzzle::InitLevels() {
    for (const Ref<CupboardClickableItems>& item : levels[pagenumber].cupboardClickableItems) {
        item->SetCollected(false);
        item->SetEnabled(true);
    }
    LocalizeallStrings();
}

std::string CupboardPuzzle::PageText() const {
    return LocaleString{levels[pagenumber].localid, levels[pagenumber].initpagevalues}.GetLocalized();
}

void CupboardPuzzle::LocalizeallStrings() {
    std::map<std::string, bool> words;
    for (const Ref<CupboardClickableItems>& item : levels[pagenumber].cupboardClickableItems)
        words[item->GetLocalizationName()] |= item->iscollected;
    for (const Ref<Label>& label : pagetext)
        label->_Text = MarkWords(PageText(), words, EntryOf(black, 0), EntryOf(black, 1));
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
    ShowAll(change.objectstoturnoff, false);
}

} // namespace quarrow::dunmarra::puzzle_ch2::cupboard
