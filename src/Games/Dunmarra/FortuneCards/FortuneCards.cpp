/*
 * Runs a puzzle in which an orb gives a clue and the player picks the card that it means. A tap
 * starts Pick, which lifts the card and hands over to Collect or Warn; these lead to the next
 * clue, to completion or to a restart. Won cards are kept in mDeck in the order they were won, and
 * mClueIndex names the card that is sought. Each card's cardIndex is also its index in mCards,
 * which the comparison in Pick relies on.
 */
#include "FortuneCards.h"

namespace com::quarrow::dq::CardPuzzle {

DATA_ASSET(CardData)
COMPONENT(Card)
COMPONENT(CardPuzzleManager)

static constexpr int cClueCards = 9;
static constexpr float cTextAlpha = 175 / 255.0f;

const CardData::CardInfo& Card::Info() const { return Game()->cardDict->cardData[cardIndex]; }

void Card::OnPointerClick(PointerEvent&) { Game()->OnCardTapped(this); }

void Card::PutOnTable() {
    Owner()->SetLocalPosition(Info().initCardPosn);
    cardCollider->SetSize({Info().cardWidth, Info().cardHeight});
    cardText->Owner()->SetLocalPosition(Info().cardTextPosn);
    cardText->Owner()->SetLocalAngle(Info().cardTextZAngle);
    ShowLook(false);
    SetOrder(initCardLayer);
}

void Card::Lift() {
    Owner()->SetLocalPosition(Info().initCardPosn + Vec2(0, 1));
    Owner()->SetScale(1.2f);
    // Lies above the won cards: at most eight can be in the deck while another is lifted, and the
    // eighth has order 17 with its text at 18.
    SetOrder(20);
}

void Card::ShowLook(bool inDeck) {
    Owner()->SetScale(1);
    cardRender->_Sprite = inDeck ? Info().deckSprite : Info().cardSprite;
    SetShown(cardText, !inDeck);
    SetShown(deckCardText, inDeck);
}

void Card::SetOrder(int order) {
    cardRender->_Order = order;
    cardText->_Order = deckCardText->_Order = order + 1;
}

CardPuzzleManager::CardPuzzleManager()
    : Puzzle({.id = "DQ_CH2_SC4_PZ11_Card_Puzzle", .completion = cButtonsBackLast, .hides = Buttons::Reset}) {}

bool CardPuzzleManager::SetUp() {
    // Only the first nine cards ever get a clue, so no more than nine can be won, and a higher
    // movesToSolve could never be reached.
    if (cardDict->cardData.size() < cClueCards || movesToSolve < 1 || movesToSolve > cClueCards)
        return WrongData("cardDict needs {0} cards, and movesToSolve is from 1 to {0}", cClueCards);
    if (orbSprites.size() < 3)
        return WrongData("orbSprites needs three looks");
    for (int i = 0; i < std::ssize(cardDict->cardData); i++)
        mCards.emplace_back(Spawn(cardTemplate, puzzleTransform))->cardIndex = i;
    return true;
}

// mClueIndex is kept on purpose of the draw in ShowClue, which then opens a new try with another
// clue than the last.
void CardPuzzleManager::LayOut() {
    mDeck.clear();
    mWrongMoves = 0;
    std::ranges::for_each(mCards, &Card::PutOnTable);
    Schedule(ShowClue());
}

void CardPuzzleManager::ShowSolved() {
    for (const Ref<Card>& won : mDeck)
        won->Owner()->SetLocalPosition(deckPosn); // it may be on its way back to the table
    for (const Ref<Card>& card : mCards)
        if (!IsInDeck(card))
            PutInDeck(card);
}

void CardPuzzleManager::Solved() { ShowOrb(Right, {0, 0, 0, 0}); }

// Never the clue that was just shown, unless it is the last one that is open.
Routine CardPuzzleManager::ShowClue() {
    Lock busy = Busy(), dead = DeadButtons();
    std::vector<int> others;
    for (int i = 0; i < cClueCards; i++)
        if (i != mClueIndex && !IsInDeck(mCards[i]))
            others.push_back(i);
    if (!others.empty())
        mClueIndex = Random::Pick(others);
    mOrbSays = mCards[mClueIndex]->Info().cardClue;
    // The new text is put in while fully transparent and then fades in.
    ShowOrb(Neutral, {0, 0, 0, 0});
    Play(FadeTo(orbText, cTextAlpha, 0.75f));
    co_await Seconds(1);
}

void CardPuzzleManager::OnCardTapped(Ref<Card> card) {
    if (TakesInput() && !IsInDeck(card))
        Schedule(Pick(card));
}

Routine CardPuzzleManager::Pick(Ref<Card> card) {
    Lock busy = Busy(), dead = DeadButtons();
    PlaySound(selectCard);
    card->Lift();
    co_await Seconds(0.5);
    co_await (card->cardIndex == mClueIndex ? Collect(card) : Warn(card));
}

Routine CardPuzzleManager::Collect(Ref<Card> card) {
    PlaySound(correctCard);
    PlaySound(collectCard);
    ShowOrb(Right, {1, 1, 1, cTextAlpha});
    card->ShowLook(true);
    co_await Play(LocalMoveTo(card->Owner(), deckPosn, 1.25f));
    PutInDeck(card);
    // Checked before the next clue, so winning the last card needed doesn't bring up another.
    if (std::ssize(mDeck) == movesToSolve)
        co_return Completed();
    co_await Seconds(0.2);
    co_await ShowClue();
}

Routine CardPuzzleManager::Warn(Ref<Card> card) {
    PlaySound(wrongCard);
    // The count goes up after the message is taken: the first mistake uses entry 0 and leaves 1.
    // With a limit of 3, the third mistake leads to the restart.
    mOrbSays = EntryOf(failureMessages, mWrongMoves++);
    ShowOrb(Wrong, {1, 0.92f, 0.016f, cTextAlpha});
    co_await Seconds(2);
    card->PutOnTable();
    if (mWrongMoves < incorrectMoveLimit)
        co_return co_await ShowClue();
    // LayOut would put the won cards back in one jump, so they fly home first. The wait matches
    // their one second and is left out when none has been won.
    for (const Ref<Card>& won : mDeck)
        Play(LocalMoveTo(won->Owner(), won->Info().initCardPosn, 1));
    if (!mDeck.empty())
        co_await Seconds(1);
    Restart();
}

void CardPuzzleManager::PutInDeck(Ref<Card> card) {
    card->Owner()->SetLocalPosition(deckPosn);
    card->ShowLook(true);
    // Each card needs two orders, its own and the next for its text, so the first gets 3 and 4 and
    // the second 5 and 6. The size is read before the card is added.
    card->SetOrder(3 + 2 * static_cast<int>(mDeck.size()));
    mDeck.push_back(card);
}

void CardPuzzleManager::ShowOrb(OrbLook look, Color textColor) {
    crystalOrb->_Sprite = orbSprites[look];
    orbText->_Color = textColor;
    ShowTexts();
}

void CardPuzzleManager::ShowTexts() {
    orbText->_Text = mOrbSays.GetLocalized();
    std::ranges::for_each(mCards, &Card::ShowName);
}

} // namespace com::quarrow::dq::CardPuzzle
