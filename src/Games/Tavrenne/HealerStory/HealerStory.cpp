/*
 * Plays a story of eight paragraphs, each asking for symbols to be found on the page. InitLevels
 * copies a paragraph's items into mItems, Tap counts them down there, and
 * SetClueTextAccordingtoPage writes the text anew from that copy. When the last symbol of a
 * paragraph is found, CheckCurrenPageOver goes on to the next one, by fading the text or turning
 * the page, or completes the puzzle. mParagraph says which paragraph all of these work on, so it
 * must change before InitLevels is called.
 */
#include "HealerStory.h"

#include "App/Base/GameMessageKeys.h"

#include <cctype>

namespace com::quarrow::kh2::chapter5::healerstoryminigame {

COMPONENT(Clickablesymbol)
COMPONENT(healerBackManager, Backfuntion)
COMPONENT(HealerStoryMinigameManager, Leave)

// What the placeholders of each paragraph stand for: a, b and c are the colour and the two tags of its items' names, A, B and C
// their numbers, and - is nothing.
static constexpr std::string_view cPlaceholders[] = {"aA", "abcC", "aA", "aAbB", "ab-", "aA", "aA", "aA"};

void Clickablesymbol::OnPointerClick(PointerEvent&) { Game()->Tap(this); }

void healerBackManager::Backfuntion() { RunBlock(m_backRef); }

// ---- The story ----

HealerStoryMinigameManager::HealerStoryMinigameManager()
    : Puzzle({.id = "KH2_CH5_SC1_PZ1_Healer_Story_Mini_Game",
              .completion = cButtonsBackFirst,
              .hides = Buttons::Both,
              .resets = false}) {}

bool HealerStoryMinigameManager::SetUp() {
    if (currentleveldatas.size() < std::size(cPlaceholders))
        return WrongData("currentleveldatas needs {} paragraphs", std::size(cPlaceholders));
    for (size_t index = 0; index < std::size(cPlaceholders); index++) {
        Leveldata& paragraph = currentleveldatas[index];
        // Empty entries are dropped here, so later loops can use each symbol without a check.
        std::erase(paragraph.clickableSymbol, nullptr);
        // Each small letter stands for one item, so "abcC" needs three and "ab-" two.
        auto items = std::ranges::count_if(cPlaceholders[index], [](char placeholder) { return std::islower(placeholder); });
        if (std::ssize(paragraph.ItemDatas) < items || paragraph.clickableSymbol.empty())
            return WrongData("paragraph {} needs clickableSymbol, and {} ItemDatas", index, items);
        // The last paragraph has no successor to turn to, so its flag is ignored.
        bool turnsPage = paragraph.havedifferentpage && index + 1 < std::size(cPlaceholders);
        if (turnsPage && !(paragraph.currentpage && paragraph.nextpage && pageleftmoveposition && pagecentremoveposition))
            return WrongData("paragraph {} needs its currentpage and nextpage, and the positions to which they move", index);
        // Tap uses this index on mItems unchecked, so a wrong one has to be stopped here.
        for (const Ref<Clickablesymbol>& symbol : paragraph.clickableSymbol)
            if (symbol->whichindexinitemname < 0 || symbol->whichindexinitemname >= std::ssize(paragraph.ItemDatas))
                return WrongData("{}: paragraph {} has no such item", symbol->Who(), index);
    }
    return true;
}

void HealerStoryMinigameManager::LayOut() {
    mParagraph = 0;
    InitLevels();
}

void HealerStoryMinigameManager::ShowTexts() {
    SetClueTextAccordingtoPage();
    for (const Leveldata& paragraph : currentleveldatas)
        for (const Ref<Clickablesymbol>& symbol : paragraph.clickableSymbol)
            if (!FindWordsinthepage(paragraph, symbol->symbolname.GetLocalized()))
                LogError("{}: its paragraph doesn't name \"{}\"", symbol->Who(), symbol->symbolname.GetLocalized());
}

void HealerStoryMinigameManager::Leave() {
    if (IsRunning())
        Post(key_MiniGame_Close_Button);
}

void HealerStoryMinigameManager::Closed() {
    if (m_backmanager)
        m_backmanager->Backfuntion();
}

// ---- A paragraph ----

void HealerStoryMinigameManager::InitLevels() {
    // A copy, because Tap changes numbers, colours and tags. The data keeps its first values, and
    // a new start finds them whole.
    mItems = Paragraph().ItemDatas;
    for (const Ref<Clickablesymbol>& symbol : Paragraph().clickableSymbol)
        symbol->issymbolfinded = false;
    SetClueTextAccordingtoPage();
}

void HealerStoryMinigameManager::SetClueTextAccordingtoPage() {
    std::vector<std::string> values;
    // Values are listed in the order of the placeholders: a small letter adds three, a capital or
    // a dash one. "aAbB" thus gives eight values and "ab-" seven. The dash has to add its empty
    // value, or the list would come out one short.
    for (char placeholder : cPlaceholders[mParagraph]) {
        if (placeholder == '-') {
            values.emplace_back();
            continue;
        }
        // Both cases lead to the same item: b and B are entry 1.
        const ItemData& item = mItems[std::tolower(placeholder) - 'a'];
        if (std::islower(placeholder))
            values.insert(values.end(), {item.color, item.boldopen, item.boldclose});
        else
            values.push_back(item.openbracket + std::to_string(item.numberofitem) + item.closebracket);
    }
    cluetext->_Text = Paragraph().defaultvalue.FormatList(values);
}

bool HealerStoryMinigameManager::FindWordsinthepage(const Leveldata& paragraph, const std::string& word) const {
    return paragraph.defaultvalue.GetLocalized().find(word) != std::string::npos;
}

void HealerStoryMinigameManager::Tap(Ref<Clickablesymbol> symbol) {
    // Symbols of other paragraphs are refused because their index would point into the wrong
    // items.
    if (!TakesInput() || symbol->issymbolfinded || !std::ranges::count(Paragraph().clickableSymbol, symbol))
        return;
    // Set before the fade begins, so that a symbol counts once even though it stays visible for
    // another second.
    symbol->issymbolfinded = true;
    ItemData& item = mItems[symbol->whichindexinitemname];
    // With the last one found, the item's words turn black and lose their bold tags. This must
    // come before the text is written anew below.
    if (--item.numberofitem == 0) {
        item.color = "black";
        item.boldopen = item.boldclose = "";
    }
    Schedule(FadeAway(symbol));
    PlaySound(correctSound);
    SetClueTextAccordingtoPage();
    CheckCurrenPageOver();
}

Routine HealerStoryMinigameManager::FadeAway(Ref<Clickablesymbol> symbol) {
    // The locks last for the whole second of glow and fade, so symbols are found one at a time.
    Lock busy = Busy(), noInput = SceneInputOff();
    SetDrawn(symbol->glowsprite, true);
    co_await Seconds(0.5);
    SetDrawn(symbol->glowsprite, false);
    co_await Play(FadeTo(symbol->Picture(), 0, 0.5f));
    symbol->Owner()->SetActive(false);
}

void HealerStoryMinigameManager::CheckCurrenPageOver() {
    // Goes by the symbols' own flags, not by the numbers left in mItems.
    if (!std::ranges::all_of(Paragraph().clickableSymbol, &Clickablesymbol::issymbolfinded))
        return;
    if (mParagraph + 1 < std::size(cPlaceholders)) {
        Schedule(CheckPageChange());
    } else {
        Completed();
        Schedule(ShowEnd());
    }
}

Routine HealerStoryMinigameManager::CheckPageChange() {
    Lock busy = Busy(), noInput = SceneInputOff();
    // Runs beside the last symbol's FadeAway, so this wait covers its glow. TurnPage waits as long
    // again, by which time the symbol has faded too.
    co_await Seconds(0.5);
    co_await (Paragraph().havedifferentpage ? TurnPage() : FadeToNextText());
}

Routine HealerStoryMinigameManager::FadeToNextText() {
    co_await Play(FadeTo(cluetext, 0, 0.5f));
    // The text is exchanged while it is fully transparent, so the change isn't seen.
    mParagraph++;
    InitLevels();
    co_await Play(FadeTo(cluetext, 1, 0.25f));
}

Routine HealerStoryMinigameManager::TurnPage() {
    Ref<Object> page = Paragraph().currentpage, next = Paragraph().nextpage;
    SetShown(cluetextbox, false);
    co_await Seconds(0.5);
    next->SetActive(true);
    // Not awaited, so both pages slide together. The turn lasts as long as the next page's move,
    // speed seconds; then the old page is hidden, wherever its own one-second move has got to.
    Play(LocalMoveXTo(page, pageleftmoveposition->LocalPosition().x, 1));
    PlaySound(pageSlidingsound);
    co_await Play(LocalMoveXTo(next, pagecentremoveposition->LocalPosition().x, speed));
    page->SetActive(false);
    // The box returns with its text transparent, so the new paragraph can fade in after InitLevels
    // has written it.
    cluetext->_Color.a = 0;
    SetShown(cluetextbox, true);
    mParagraph++;
    InitLevels();
    co_await Play(FadeTo(cluetext, 1, 0.25f));
    co_await Seconds(0.5);
}

// ---- The end ----

Routine HealerStoryMinigameManager::ShowEnd() {
    // Used after the last symbol and after a skip alike: half a second's wait, the ray of light
    // for 1.5 seconds, then the finished scroll in place of the text.
    co_await Seconds(0.5);
    co_await ShowFor(lightRay, 1.5);
    SetShown(cluetextbox, false);
    SetPicture(scroll4, finalSprite);
}

void HealerStoryMinigameManager::ShowSolved() {
    for (const Leveldata& paragraph : currentleveldatas) // a page may be turning
        SetShown(paragraph.currentpage, false);
    // Must come first, since Paragraph() and the text below depend on it. With eight paragraphs
    // this is index 7.
    mParagraph = std::size(cPlaceholders) - 1;
    mItems = Paragraph().ItemDatas;
    // The text is written as if the last item had been found, with 0 left and in black.
    mItems[0].numberofitem = 0;
    mItems[0].color = "black";
    mItems[0].boldopen = "<b>";
    mItems[0].boldclose = "</b>";
    SetClueTextAccordingtoPage();
    cluetext->_Color.a = 1;
    SetShown(cluetextbox, true);
    // Clears the symbols of paragraphs 7 and 6.
    for (size_t last : {mParagraph, mParagraph - 1})
        ShowAll(currentleveldatas[last].clickableSymbol, false);
    Schedule(ShowEnd());
    // The loop at the top hid this page with the others, so it is shown again here. It is also put
    // in the centre, where a finished page turn would have brought it.
    SetShown(Paragraph().currentpage, true);
    Paragraph().currentpage->SetLocalPosition(pagecentremoveposition->LocalPosition());
}

} // namespace com::quarrow::kh2::chapter5::healerstoryminigame
