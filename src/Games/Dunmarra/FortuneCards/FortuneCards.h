#pragma once
// A fortune-teller's table. The orb describes a card, and the player picks it: a right one goes to the deck, a wrong one brings a
// warning and another clue, and the third wrong one starts it all again. Solved with nine cards in the deck.
// "DQ_CH2_SC4_PZ11_Card_Puzzle"
#include "App/Localization/LocaleString.h"
#include "Games/Base/Puzzle.h"

namespace com::quarrow::dq::CardPuzzle {

class CardPuzzleManager;

class CardData : public DataAsset {
public:
    struct CardInfo {
        Ref<Sprite> FIELD(cardSprite);
        Vec2 FIELD(initCardPosn);
        LocaleString FIELD(cardClue);
        Ref<Sprite> FIELD(deckSprite);
        float FIELD(cardWidth); // the width of its tap area
        float FIELD(cardHeight);
        Vec2 FIELD(cardTextPosn);
        float FIELD(cardTextZAngle); // degrees
        LocaleString FIELD(cardName);
    };
    std::vector<CardInfo> FIELD(cardData); // only the first nine are ever asked for
};

class Card : public Piece<CardPuzzleManager>, public PointerClickHandler {
public:
    Ref<BoxCollider> REQUIRED(cardCollider);
    Ref<SpriteRenderer> REQUIRED(cardRender);
    Ref<Label> REQUIRED(cardText); // its name, on the table and in the deck
    Ref<Label> REQUIRED(deckCardText);
    int FIELD(initCardLayer, 2); // its order on the table

    const CardData::CardInfo& Info() const;
    void ShowName() { cardText->_Text = deckCardText->_Text = Info().cardName.GetLocalized(); }
    void PutOnTable();
    void Lift();
    void ShowLook(bool inDeck);
    void SetOrder(int order);

    int cardIndex = 0;
    SHOWN(cardIndex);

private:
    void OnPointerClick(PointerEvent&) override;
};

class CardPuzzleManager : public Puzzle {
public:
    Ref<Card> REQUIRED(cardTemplate);
    Ref<Object> REQUIRED(puzzleTransform); // the parent of the cards; all places are in its units
    Ref<SpriteRenderer> REQUIRED(crystalOrb);
    std::vector<Ref<Sprite>> REQUIRED(orbSprites); // by OrbLook
    Ref<Label> REQUIRED(orbText);
    Ref<CardData> REQUIRED(cardDict);
    Ref<SoundClip> FIELD(selectCard);
    Ref<SoundClip> FIELD(correctCard);
    Ref<SoundClip> FIELD(wrongCard);
    Ref<SoundClip> FIELD(collectCard);
    std::vector<LocaleString> FIELD(failureMessages); // after each wrong pick
    int FIELD(movesToSolve, 9);
    int FIELD(incorrectMoveLimit, 3);
    Vec2 FIELD(deckPosn, {1.82f, -3.1f});

    CardPuzzleManager();

    void OnCardTapped(Ref<Card> card);

private:
    enum OrbLook { Neutral, Wrong, Right };

    bool SetUp() override;
    void LayOut() override;
    void ShowTexts() override;
    void ShowSolved() override;
    void Solved() override;

    Routine ShowClue();
    Routine Pick(Ref<Card> card);
    Routine Collect(Ref<Card> card);
    Routine Warn(Ref<Card> card);
    void PutInDeck(Ref<Card> card);
    bool IsInDeck(Ref<Card> card) const { return std::ranges::count(mDeck, card); }
    void ShowOrb(OrbLook look, Color textColor);

    std::vector<Ref<Card>> mCards, mDeck;
    LocaleString mOrbSays;
    int mClueIndex = -1, mWrongMoves = 0;
    SHOWN(mClueIndex);
};

} // namespace com::quarrow::dq::CardPuzzle
