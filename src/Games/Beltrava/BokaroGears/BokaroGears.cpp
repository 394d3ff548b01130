#include "BokaroGears.h"

namespace com::Quarrow::bx::BokaroGearPuzzle {

COMPONENT(PuzzleStateController)
COMPONENT(Gear)
COMPONENT(ChainDrag)
COMPONENT(RotatingChain)
COMPONENT(Board)
COMPONENT(LevelController, OnGearJoined)
COMPONENT(CompleteChain, Startt)

static constexpr float cStrandTilt = 5;     // degrees for each unit between the widths of two gears
static constexpr float cTestedPart = 0.45f; // of a strand, from its first gear on. Near the other one, it may touch things
static constexpr float cTestedWidth = 0.2f;
static constexpr float cSameAxle = 0.01f;
static constexpr float cMarkSeconds = 0.5f; // that the mark of a crossing stays

// ---- A gear ----

void Gear::ResetGear() {
    if (!mDefault)
        mDefault = {m_Renderer->_Sprite, Owner()->LocalAngle()};
    Show(Look::Default);
    StopRotation();
    Disconnect();
}

void Gear::Show(Look look) const {
    m_Renderer->_Sprite = look == Look::Default       ? mDefault.value().sprite
                          : look == Look::HighLighted ? m_HighLightedSprite
                                                      : m_WrongFeedbackSprite;
}

void Gear::Spin() {
    Play(LocalTurnTo(Owner(), -180, m_RotationDuration, {.ease = Ease::Linear, .loops = -1, .loop = Loop::Incremental},
                     Turn::Relative));
}

void Gear::Rotate() {
    if (std::exchange(mIsRotating, true))
        return;
    Spin();
    for (const Ref<Gear>& gear : m_JointGears)
        if (gear)
            gear->Rotate();
    if (mPairedGear)
        mPairedGear->Rotate();
}

void Gear::StopRotation() {
    TweensOf(&*Owner()).Kill();
    Owner()->SetLocalAngle(DefaultEulerAngle());
    mIsRotating = false;
}

void Gear::Joined(Ref<Gear> pairedGear, Ref<Object> chainObj, bool flip) {
    mPairedGear = pairedGear;
    if (!chainObj)
        return;
    if (mIsRotating)
        pairedGear->Rotate();
    Vec2 from = Owner()->Position(), to = pairedGear->Owner()->Position();
    Ref<Object> chain = Spawn(chainObj, Owner()->Parent());
    chain->SetPosition(Lerp(from, to, 0.5f));
    chain->TurnRightTowards(flip ? from - to : to - from);
    chain->Get<RotatingChain>()->Connect(this, pairedGear);
}

// ---- The chain that follows the finger ----

void ChainDrag::SetWidth(float width, float eulerAngle) {
    Owner()->SetLocalAngle(eulerAngle);
    m_Chain1->Owner()->SetLocalPosition({0, width / 2});
    m_Chain2->Owner()->SetLocalPosition({0, -width / 2});
}

void ChainDrag::Rotate(float angle) {
    m_Chain1->Owner()->SetLocalAngle(-cStrandTilt * angle);
    m_Chain2->Owner()->SetLocalAngle(cStrandTilt * angle);
}

void ChainDrag::UpdateChain(Vec2 world) {
    m_Root->TurnRightTowards(world - m_Root->Position());
    float length = Distance(m_Root->LocalPosition(), Owner()->ToLocal(world));
    for (const Ref<SpriteRenderer>& strand : {m_Chain1, m_Chain2})
        strand->_Size = {length, strand->DrawnSize().y};
}

// Where the strand meets something in its way: the point of the strand that is nearest to it. What lies behind the first gear
// isn't in its way, and only x tells what does. Towards a gear of another width the strands lean, but they are tested as if they
// ran side by side. The designers' levels rely on both.
std::optional<Vec2> ChainDrag::Crossing(const SpriteRenderer& strand, Vec2 startPos, Vec2 endPos) const {
    Vec2 from = strand.Owner()->Position(), way = m_Root->ToWorld({strand.DrawnSize().x, 0}) - m_Root->Position();
    Vec2 tested = way * cTestedPart;
    for (const Ref<Collider>& hit :
         CollidersInBox(from + tested / 2, {tested.Length(), cTestedWidth}, tested.Angle(), {m_GearMask})) {
        Ref<Gear> gear = PieceOf(*hit)->Get<Gear>();
        Vec2 centre = gear ? gear->Owner()->Position() : hit->Bounds().Centre();
        bool isBehind = way.x < 0 ? centre.x > startPos.x : centre.x < startPos.x;
        bool isJoined = gear && std::min(Distance(centre, startPos), Distance(centre, endPos)) <= cSameAxle;
        if (isBehind || isJoined)
            continue;
        return from + way * std::clamp(Ratio((centre - from).Dot(way), way.Dot(way)), 0.0f, 1.0f);
    }
    return {};
}

bool ChainDrag::IsValid(Vec2 startPos, Vec2 endPos) const {
    if (Distance(startPos, endPos) < m_InvalidDistance)
        return true;
    std::optional<Vec2> first = Crossing(*m_Chain1, startPos, endPos), second = Crossing(*m_Chain2, startPos, endPos);
    for (auto [place, mark] : {std::pair(first, m_WrongIndicator1), std::pair(second, m_WrongIndicator2)}) {
        SetShown(mark, place.has_value());
        if (mark && place)
            mark->SetPosition(*place);
    }
    return !first && !second;
}

void ChainDrag::Hide() {
    SetShown(m_Chain1, false);
    SetShown(m_Chain2, false);
    After(cMarkSeconds, [this] { Owner()->Destroy(); });
}

// ---- A chain round two gears ----

void RotatingChain::OnPointerClick(PointerEvent&) {
    if (!Game()->TakesInput())
        return;
    Ref<StateController<PuzzleState>> game = Game();
    Disconnect();
    game->Raise(PuzzleState::CHAIN_REMOVED);
}

void RotatingChain::Disconnect() {
    for (const Ref<Gear>& gear : mConnectedGears)
        gear->Disconnect();
    Owner()->Destroy();
}

// ---- Dragging a chain ----

// The gear under a point. One of the given kind comes before all others, and one that already has a chain doesn't count.
Ref<Gear> Board::GetGear(Vec2 world, std::optional<int> kind) const {
    Ref<Gear> first;
    for (const Ref<Collider>& hit : CollidersAt(world, {m_LayerMask})) {
        Ref<Gear> gear = PieceOf(*hit)->Get<Gear>();
        if (!gear || gear->IsConnected())
            continue;
        if (gear->m_GearId == kind)
            return gear;
        if (!first)
            first = gear;
    }
    return first;
}

void Board::OnBeginDrag(PointerEvent& event) {
    event.cancelDrag = !Game()->TakesInput();
    if (event.cancelDrag)
        return;
    Puzzle::PlaySound(geartapclick);
    UpdateChain(event.pressedWorld); // the gear where the finger was put down. A fast finger has left it by now
}

void Board::UpdateChain(Vec2 finger) {
    Ref<Gear> gear = GetGear(finger, mStart ? std::optional(mStart->m_GearId) : std::nullopt);
    if (gear && !mStart)
        TakeStartGear(gear);
    else if (gear && !mEnd && gear != mStart)
        TakeEndGear(gear);
    else if (!gear && mStart)
        DropEndGear();
    if (mActiveChain)
        mActiveChain->UpdateChain(finger);
}

void Board::TakeStartGear(Ref<Gear> gear) {
    mStart = gear;
    mActiveChain = Spawn(m_ChainPrefab, gear->Owner()->Parent(), gear->Owner()->LocalPosition());
    mActiveChain->SetWidth(gear->m_Width, gear->DefaultEulerAngle());
    gear->Show(Gear::Look::HighLighted);
}

void Board::TakeEndGear(Ref<Gear> gear) {
    mEnd = gear;
    mActiveChain->Rotate(mStart->m_Width - mEnd->m_Width);
    bool areOfOneKind = mStart->m_GearId == mEnd->m_GearId;
    if (!areOfOneKind)
        mStart->Show(Gear::Look::Wrong);
    mEnd->Show(areOfOneKind ? Gear::Look::HighLighted : Gear::Look::Wrong);
}

void Board::DropEndGear() {
    if (Ref<Gear> gear = std::exchange(mEnd, nullptr))
        gear->Show(Gear::Look::Default);
    mStart->Show(Gear::Look::HighLighted);
    mActiveChain->Rotate(0);
}

void Board::OnEndDrag(PointerEvent& event) {
    if (mActiveChain && !event.forced)
        CheckConnection(event.world);
    DestroyChain();
}

void Board::CheckConnection(Vec2 finger) {
    DropEndGear();
    if (Ref<Gear> gear = GetGear(finger, mStart->m_GearId))
        TakeEndGear(gear);
    if (!CanBeJoined(finger))
        Puzzle::PlaySound(chaninwrong);
    else if (mStart != mEnd)
        Join();
}

// The way to the finger may be free where the one to the gear's centre isn't, and the other way round. Either is enough.
bool Board::CanBeJoined(Vec2 finger) const {
    if (!mEnd || mEnd->m_GearId != mStart->m_GearId)
        return false;
    Vec2 start = mStart->Owner()->Position(), end = mEnd->Owner()->Position();
    return std::ranges::any_of(std::array{finger, end}, [&](Vec2 place) {
        mActiveChain->UpdateChain(place);
        return mActiveChain->IsValid(start, end);
    });
}

void Board::Join() {
    if (mEnd->IsRotating())
        std::swap(mStart, mEnd);
    Ref<Object> chain = EntryOf(m_Chains, GetSupportedChainId(mStart->m_SupportedChains, mEnd->m_SupportedChains));
    if (!chain) {
        Puzzle::PlaySound(chaninwrong);
        return;
    }
    mStart->Joined(mEnd, chain, mStart->m_Small);
    mEnd->Joined(mStart, nullptr, false);
    Puzzle::PlaySound(chaincorrect);
    onGearJoined.Raise();
}

void Board::DestroyChain() {
    for (Ref<Gear>* gear : {&mStart, &mEnd})
        if (Ref<Gear> left = std::exchange(*gear, nullptr))
            left->Show(Gear::Look::Default);
    if (Ref<ChainDrag> chain = std::exchange(mActiveChain, nullptr))
        chain->Hide();
}

int Board::GetSupportedChainId(const std::vector<int>& chains1, const std::vector<int>& chains2) {
    auto common = std::ranges::find_first_of(chains1, chains2);
    return common == chains1.end() ? 0 : *common;
}

// ---- The levels ----

void LevelController::OnPuzzleStateChanged(PuzzleState state) {
    switch (state) {
    case PuzzleState::INIT: mLevels.SetUp(&*Game(), m_Levels.size(), [this] { ResetLevels(); }); [[fallthrough]];
    case PuzzleState::RESET: return mLevels.LayOut();
    case PuzzleState::LEVEL_COMPLETED: return mLevels.Win(0);
    case PuzzleState::CHAIN_REMOVED: return ChainRemoved();
    case PuzzleState::SKIP: ShowSolution(); [[fallthrough]];
    case PuzzleState::COMPLETED: mLevels.StartOver();
    }
}

void LevelController::ResetLevels() {
    ShowOnly(m_Levels, mLevels.Current());
    ShowAll(m_Solutions, false);
    RemoveChains();
    for (const Ref<Gear>& gear : ActiveGears())
        gear->ResetGear();
    StartDrivers();
}

void LevelController::StartDrivers() const {
    for (const Ref<Gear>& gear : ActiveGears())
        if (gear->m_Rotating)
            gear->Rotate();
}

// Hidden ones stay: they may be templates, or belong to a level that removes them when it is shown again.
void LevelController::RemoveChains() const {
    for (const Ref<RotatingChain>& chain : AllLevels()->GetAllBelow<RotatingChain>())
        chain->Owner()->Destroy();
    for (const Ref<ChainDrag>& chain : AllLevels()->GetAllBelow<ChainDrag>()) // each of them has the mark of a crossing
        chain->Owner()->Destroy();
}

void LevelController::ChainRemoved() const {
    for (const Ref<Gear>& gear : ActiveGears())
        gear->StopRotation();
    if (mLevels.Current() < std::ssize(m_RotatingGears))
        for (const Ref<Gear>& gear : m_RotatingGears[mLevels.Current()].Gears)
            if (gear)
                gear->Rotate();
}

void LevelController::OnGearJoined() {
    if (std::ranges::all_of(ActiveGears(), &Gear::IsRotating))
        Raise(mLevels.IsLast() ? PuzzleState::COMPLETED : PuzzleState::LEVEL_COMPLETED);
}

void LevelController::ShowSolution() const {
    RemoveChains();
    SetShown(EntryOf(m_Solutions, mLevels.Current()), true);
    for (const Ref<Gear>& gear : ActiveGears())
        gear->Spin();
}

// ---- An ornament ----

void CompleteChain::Startt() {
    std::vector<Vec2> places;
    for (const Ref<Object>& part : m_ChainParts)
        places.push_back(part->Position());
    for (size_t index = 0; const Ref<Object>& part : m_ChainParts)
        Play(MoveAlong(part, places, m_RotateDuration, {.ease = Ease::Linear, .delay = delay * index++, .loops = -1},
                       {.closed = true, .fromFirstPoint = true, .faceTheWay = true}));
}

} // namespace com::Quarrow::bx::BokaroGearPuzzle
