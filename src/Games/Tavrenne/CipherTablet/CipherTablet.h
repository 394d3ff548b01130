#pragma once
// A tablet with symbols, and a device with a perforated sheet that the player drags over it. A level is won when he lets go with
// the right symbol below each hole; then the next sheet slides in. Solved after two levels.
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Draggable.h"

namespace Quarrow::KH2::Puzzles::CH2::PZ6::CipherPuzzleState2 {

class CipherStateTwoManager;

struct TabletLevel {
    std::vector<int> FIELD(Types); // by level: the symbol that a hole here expects; 0 for no hole
};

class tabletlevelData : public DataAsset {
public:
    std::vector<TabletLevel> FIELD(m_TypeLevels); // 5 x 5 cells, row by row
};

// A symbol of the tablet. Its sprite is its glow.
class SymbolState : public Piece<CipherStateTwoManager> {
public:
    int FIELD(SymbolType);
    int FIELD(Symbollevel); // the level in which it can glow

    void CheckGlow(bool on) const { SetDrawn(Picture(), on); }
};

// A hole of the sheet.
class TabletHandler : public Component {
public:
    void Expect(int type) { mType = type; }
    bool RaycastSymbol() const; // whether the right one lies below it
    void CheckRay(int level);   // makes a symbol of this level below it glow, whatever its type
    void ForgetSymbol();

private:
    Ref<SymbolState> SymbolBelow() const;

    int mType = 0;
    Ref<SymbolState> mGlowingSymbol; // which it makes glow
};

class MoveCipher : public Piece<CipherStateTwoManager, Draggable> {
public:
    Ref<Object> FIELD(m_MaxPos); // corners of the area in which it is dragged
    Ref<Object> FIELD(m_Minpos);
    Ref<Object> REQUIRED(m_BackPos);       // where a sheet slides out to
    Ref<SpriteRenderer> REQUIRED(m_level); // the sheet
    std::vector<Ref<Sprite>> FIELD(levelSprites);
    std::vector<Vec2> FIELD(m_finalPositions, {Vec2(), Vec2()}); // the places of the device, by level
    Ref<Object> REQUIRED(firstSymbolPos);                        // the first cell, lowest on the left
    float FIELD(width, 0.94f);                                   // the distance from column to column
    float FIELD(height, 0.8f);
    Ref<Object> FIELD(m_GlowFeedback);                // shown while the first sheet leaves
    Ref<Object> FIELD(m_GlowFeedback2);               // shown while the last sheet leaves
    std::vector<Ref<Object>> FIELD(HighlightSymbols); // by level
    Ref<tabletlevelData> REQUIRED(levelData);
    Ref<TabletHandler> REQUIRED(prefabtabletSymbol);
    Ref<Object> REQUIRED(m_FrontPos);  // where the first sheet comes to rest
    Ref<Object> REQUIRED(m_Frontpos2); // where the second sheet comes to rest

    void LayOut();
    void SkippingGame();

private:
    bool Grip() override;
    Vec2 Limit(Vec2 place) const override;
    void Dragged() override { checkforSymbolGlow(); }
    void LetGo(bool forced) override;

    void SetLevel(int level);
    Routine IntroLevel();
    Routine WinLevel();
    Routine SlideIn();
    Routine SlideOut();
    Ref<Object> Front() const { return mCurrentLevel == 0 ? m_FrontPos : m_Frontpos2; }
    void checkforSymbolGlow() const;
    bool CheckforSymbols() const;
    void SymbolOff() const;

    int mCurrentLevel = 0;
    std::vector<Ref<TabletHandler>> mHoles;
};

class CipherStateTwoManager : public Puzzle {
public:
    Ref<MoveCipher> REQUIRED(m_cipher);
    Ref<Sprite> FIELD(m_OpenCipherSprite); // the device at the end
    Ref<Object> FIELD(OpenState);          // shown at the end
    Ref<SoundClip> FIELD(m_CipherOpening);
    Ref<SoundClip> FIELD(LevelChangeSound);

    CipherStateTwoManager() : Puzzle({.hides = Buttons::Reset, .resets = false, .pausesUnder = cAnyCover}) {}

    void PlayCipherOpen() { PlaySound(m_CipherOpening); }
    void PlayLevelChangeSound() { PlaySound(LevelChangeSound); }

private:
    bool SetUp() override;
    void LayOut() override { m_cipher->LayOut(); }
    void ShowSolved() override { m_cipher->SkippingGame(); }
    void Solved() override;
};

} // namespace Quarrow::KH2::Puzzles::CH2::PZ6::CipherPuzzleState2
