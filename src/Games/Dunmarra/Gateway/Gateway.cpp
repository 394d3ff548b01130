/*
 * Traces a beam of light through a graph of arrows and decides from it whether a level is won.
 * InitLevel spawns the level's arrows, and DrawLight then follows the neighbour table of the asset
 * from arrow 1, lights each arrow it meets and leaves its result in mReachesGem and mLastRay. A
 * tap turns one arrow and calls OnArrowTurned, which draws the light anew and either wins the
 * level or starts the blinking. SetUp must accept the table first, because the walk indexes it
 * without any checks.
 */
#include "Gateway.h"

namespace DQ_CH6_SC1_PZ3_Gateway_Puzzle {

DATA_ASSET(GatewayPuzzleAsset)
COMPONENT(LevelArrowsReferences)
COMPONENT(Arrow)
COMPONENT(GatewayPuzzleManager, InitLevel)

static constexpr size_t cLevels = 4;
// The values double as indexes into _AdjOneArrow and as values of m_SolutionDirection, so their
// order is tied to the data in the asset.
static constexpr int cUp = 0, cRight = 1, cDown = 2, cLeft = 3, cDirections = 4;

// One coordinate stays that of the arrow, which keeps the beam level or upright. The default case
// is left.
Vec2 GatewayPuzzleAsset::EdgeFrom(Vec2 place, int direction) const {
    switch (direction) {
    case cUp: return {place.x, _TopLeftCorner.y};
    case cRight: return {_BottomRightCorner.x, place.y};
    case cDown: return {place.x, _BottomRightCorner.y};
    default: return {_TopLeftCorner.x, place.y};
    }
}

// ---- An arrow ----

void Arrow::PointTo(int direction) {
    // Left gives 0 degrees, down 90, right 180 and up 270, so a falling number is a
    // counter-clockwise turn.
    mDirection = direction;
    Owner()->SetLocalAngle(90 * (cLeft - direction)); // its picture points left
}

void Arrow::OnPointerDown(PointerEvent&) {
    if (!Game()->TakesInput())
        return;
    // Adding cDirections - 1 steps back by one without going negative: up gives (0 + 3) % 4 = 3,
    // which is left. A plain -1 would be no valid column of the neighbour table.
    PointTo((mDirection + cDirections - 1) % cDirections);
    Game()->OnArrowTurned();
}

void Arrow::Show(Ref<Object> image, bool isOn) {
    mIsOn = isOn;
    ShowOnly({m_Off, m_On, m_ColoredArrow}, image);
}

// mIsOn stays false in both halves of the blink, so a coloured arrow never counts as lit when a
// win is checked.
void Arrow::BlinkIfMissed(bool shown) {
    if (!mIsOn)
        Show(shown ? m_ColoredArrow : nullptr, false);
}

// ---- The levels ----

GatewayPuzzleManager::GatewayPuzzleManager()
    : Puzzle({.id = "DQ_CH6_SC1_PZ3_Gateway_Puzzle",
              .completion = cButtonsBackFirst,
              .hides = Buttons::Reset,
              .resets = false,
              .resetsToStart = false,
              .pausesUnder = cAnyCover}) {}

bool GatewayPuzzleManager::SetUp() {
    const size_t count = std::min(m_LevelsTemplates.size(), cLevels);
    for (size_t level = 0; level < count; level++)
        if (!HasNeighboursOf(level))
            return WrongData("level {} needs four valid neighbours for each arrow", level);
    // Fills a short list up with null entries, so that DrawBeam can index it by any level. A level
    // with a null entry is played without beams.
    m_LightsTemplates.resize(count);
    return mLevels.SetUp(this, count, [this] { InitLevel(); }, m_Level);
}

// Accepts a level only if each place holds an Arrow and has a row with four usable codes. With 5
// arrows the codes -10 and -1 to 5 pass, while 6 or -2 would fail. Surplus rows and columns are
// ignored.
bool GatewayPuzzleManager::HasNeighboursOf(size_t level) const {
    const std::vector<Ref<Object>>& places = m_LevelsTemplates[level]->_Arrows;
    const int arrows = std::ssize(places);
    if (arrows == 0 || !std::ranges::all_of(places, [](const Ref<Object>& place) { return place && place->Get<Arrow>(); }) ||
        m_PuzzleData->_AdjLevels.size() <= level || std::ssize(m_PuzzleData->_AdjLevels[level]._AdjMatrix) < arrows)
        return false;
    auto isValid = [arrows](int code) { return code == cNothing || (code >= cEdge && code <= arrows); };
    return std::ranges::all_of(m_PuzzleData->_AdjLevels[level]._AdjMatrix | std::views::take(arrows),
                               [&](const AdjacenciesOfSingleArrow& arrow) {
                                   return arrow._AdjOneArrow.size() >= cDirections &&
                                          std::ranges::all_of(arrow._AdjOneArrow | std::views::take(cDirections), isValid);
                               });
}

void GatewayPuzzleManager::Opened() {
    SetShown(m_MainObject, true);
    SetShown(m_MiniGameBlackOverlay, true);
    SetColor(m_MiniGameBlackOverlay, m_BlackOverlayColor);
    ShowBlinking(true); // nothing blinks while the board grows
}

// Builds the current level in place of the last one. The arrows must be collected and turned
// before DrawLight, which reads their directions and places.
void GatewayPuzzleManager::InitLevel() {
    if (mCurrentLevel)
        mCurrentLevel->Owner()->Destroy();
    mCurrentLevel = Spawn(m_LevelsTemplates[mLevels.Current()], m_LevelsParent, Vec2());
    mCurrentLevel->Owner()->SetScale(1);
    mArrows.clear();
    for (const Ref<Object>& arrow : mCurrentLevel->_Arrows) {
        mArrows.push_back(arrow->Get<Arrow>());
        mArrows.back()->PointTo(cLeft);
    }
    ShowGems();
    // DrawBeam reuses any hidden beam without asking which template it came from, so beams of the
    // previous level must not stay in the list.
    for (const Ref<SpriteRenderer>& beam : mBeams) // each level has its own
        beam->Owner()->Destroy();
    mBeams.clear();
    PlaySound(m_LightRayComingSound);
    DrawLight();
    mBlinking = Schedule(Blink(nullptr)); // silent at first, so that the light is heard
}

// Shows those from one level on and hides the others, or the other way round.
static void ShowFrom(const std::vector<Ref<Object>>& gems, int first, bool shown) {
    for (int level = 0; const Ref<Object>& gem : gems)
        SetShown(gem, (level++ >= first) == shown);
}

// Levels before the current one show a lit central gem, and the source of the current one is lit
// too. At level 1, central gem 0 and source gems 0 and 1 are on, and central gem 1 is still off.
void GatewayPuzzleManager::ShowGems() const {
    ShowFrom(m_CentralGemsOff, mLevels.Current(), true);
    ShowFrom(m_CentralGemsOn, mLevels.Current(), false);
    ShowFrom(m_SourceGemsOff, mLevels.Current() + 1, true);
    ShowFrom(m_SourceGemsOn, mLevels.Current() + 1, false);
    ShowOnly(m_GlowAroundSource, mLevels.Current());
}

void GatewayPuzzleManager::OnArrowTurned() {
    PlaySound(m_ConnectorRotateSound);
    DrawLight();
    // Reaching the gem is not enough, since a short cut may have left arrows unlit. DrawLight has
    // already stopped the old blinking, so after a win nothing blinks.
    if (!mReachesGem || !std::ranges::all_of(mArrows, &Arrow::WhetherOn)) {
        mBlinking = Schedule(Blink(m_ArrowsBlinkingSound));
        return;
    }
    PlaySound(m_LightReachingMiddleSound);
    ShowFrom(m_CentralGemsOn, mLevels.Current() + 1, false);
    mLevels.Win(1);
}

// Works on the arrows of the level that is laid out, and schedules no blinking afterwards.
void GatewayPuzzleManager::ShowSolved() {
    for (const Ref<Arrow>& arrow : mArrows)
        arrow->PointTo(arrow->m_SolutionDirection);
    DrawLight();
    ShowFrom(m_CentralGemsOn, mLevels.Current() + 1, false);
}

// ---- The light ----

int GatewayPuzzleManager::NodePointing(int id) const {
    // Arrows are numbered from 1 but rows from 0: arrow 2 pointing down reads row 1, column 2.
    const auto& level = m_PuzzleData->_AdjLevels[mLevels.Current()];
    return level._AdjMatrix[id - 1]._AdjOneArrow[ArrowOf(id)->DirectionPointingIn()];
}

// Lights the arrows from the source to where the light ends.
void GatewayPuzzleManager::DrawLight() {
    // The blinking acts on mLastRay and the arrows' pictures, which are all about to change.
    // Turning every arrow off also clears a coloured picture that the blink has left, and hiding
    // all beams makes them free for DrawBeam.
    mBlinking.Stop();
    for (const Ref<Arrow>& arrow : mArrows)
        arrow->TurnOff();
    ShowAll(mBeams, false);
    if (const std::vector<Vec2>& sources = m_PuzzleData->_PosOfLightSources; mLevels.Current() < std::ssize(sources))
        DrawBeam(PlaceOf(1), sources[mLevels.Current()]);

    // Each step lights an arrow that was dark, so the walk ends even if the arrows form a ring.
    // For 1 to 2 to 3 to 1 it stops with last = 3 and next = 1, and the closing beam becomes the
    // last ray. For 1 to 2 to 1 it stops with before = next = 1, and there is no last ray.
    int before = 1, last = 1, next = NodePointing(1);
    ArrowOf(1)->TurnOn();
    while (next > 0 && !ArrowOf(next)->WhetherOn()) {
        DrawBeam(PlaceOf(last), PlaceOf(next));
        ArrowOf(next)->TurnOn();
        before = std::exchange(last, next);
        next = NodePointing(last);
    }

    const Vec2 from = PlaceOf(last);
    // True even if arrows were missed; the callers compare it with the arrows' own state.
    mReachesGem = next == cGem;
    mLastRay = nullptr;
    if (next == cGem)
        mLastRay = DrawBeam(from, m_PuzzleData->_PosOfCentralGem);
    else if (next == cEdge)
        mLastRay = DrawBeam(from, m_PuzzleData->EdgeFrom(from, ArrowOf(last)->DirectionPointingIn()));
    else if (next != cNothing && next != before) // no beam goes back to where the light comes from
        mLastRay = DrawBeam(from, PlaceOf(next));
}

Ref<SpriteRenderer> GatewayPuzzleManager::DrawBeam(Vec2 from, Vec2 to) {
    Ref<SpriteRenderer> beamOfLevel = m_LightsTemplates[mLevels.Current()];
    if (!beamOfLevel)
        return nullptr;
    // Takes a hidden beam before it spawns another, so the list grows only to the largest number
    // that one drawing needs.
    auto free = std::ranges::find_if(mBeams, [](const Ref<SpriteRenderer>& beam) { return !beam->Owner()->IsActiveSelf(); });
    if (free == mBeams.end()) {
        free = mBeams.insert(free, Spawn(beamOfLevel, m_LightsParent));
        (*free)->Owner()->SetScale(1);
    }
    Ref<SpriteRenderer> beam = *free;
    SetShown(beam, true);
    // The picture lies along x and is placed by its middle. From (0, 0) to (0, 4) it stands at (0,
    // 2), turned by 90 degrees and 4 long.
    beam->Owner()->SetLocalPosition(Lerp(from, to, 0.5f));
    beam->Owner()->SetLocalAngle((to - from).Angle());
    // A reused beam may have been the last ray, stopped in the hidden part of its blink.
    beam->_Color.a = 1;
    beam->_Size = {Distance(from, to), beam->DrawnSize().y};
    return beam;
}

// Shows or hides the last ray, and the arrows that the light has missed on its way to the gem.
void GatewayPuzzleManager::ShowBlinking(bool shown) const {
    SetAlpha(mLastRay, shown ? 1 : 0);
    if (mReachesGem)
        for (const Ref<Arrow>& arrow : mArrows)
            arrow->BlinkIfMissed(shown);
}

Routine GatewayPuzzleManager::Blink(Ref<SoundClip> firstSound) {
    // Nothing to blink if the light ends at nothing or turns back. A level without beams still
    // blinks its missed arrows once the gem is reached.
    if (!mReachesGem && !mLastRay)
        co_return;
    // Runs until mBlinking is stopped or replaced, in rounds of one second. Only the first round
    // uses firstSound.
    for (Ref<SoundClip> sound = firstSound;; sound = m_ArrowsBlinkingSound) {
        PlaySound(sound);
        ShowBlinking(false);
        co_await Seconds(0.2);
        ShowBlinking(true);
        co_await Seconds(0.8);
    }
}

} // namespace DQ_CH6_SC1_PZ3_Gateway_Puzzle
