/*
 * Turns taps on the rack into lifts, pours and refusals. A tap goes through
 * TestTubeSelectionScript to the board, which finds the tube, and on to the manager, which
 * remembers the lifted tube between two taps. Transfer then plays the pour step by step while it
 * changes the layers of both tubes, and at its end the rack is either solved, stuck and filled
 * anew, or ready for the next tap. InitBoard has to run before the board's other questions about
 * the level, since it sets mLevel.
 */
#include "TestTubes.h"

namespace KH2_CH5_SC3_PZ5_Test_Tube_Puzzle {

DATA_ASSET(LevelData)
COMPONENT(Board)
COMPONENT(TestTubeSelectionScript)
COMPONENT(TestTubesManager)

std::vector<ColorID> ColorIDsInATube::Layers() const {
    std::vector<ColorID> layers = {_ColorID0, _ColorID1, _ColorID2, _ColorID3};
    layers.resize(_NumColors);
    return layers;
}

// From the seventh on, tubes stand in front of the first six.
static int OrderOf(const SingleTestTubeManager& tube, bool isLifted) { return (tube.Id() < 6 ? 5 : 8) + (isLifted ? 2 : 0); }

// ---- The rack ----

void Board::InitBoard(Ref<LevelData> levelData) {
    mLevel = levelData;
    for (int id = 0; const Ref<SingleTestTubeManager>& tube : _TestTubes) {
        tube->Init(id, levelData->_TubeColors[id].Layers());
        if (!Game()->IsOpening())
            tube->Raise(OrderOf(*tube, false));
        id++;
    }
}

// Each colour has a tube, and the others are empty.
void Board::SkipLevel() {
    std::vector<ColorID> colors;
    for (const ColorIDsInATube& tube : mLevel->_TubeColors | std::views::take(_TestTubes.size()))
        for (ColorID color : tube.Layers())
            if (!std::ranges::count(colors, color))
                colors.push_back(color);
    // Colours stand in the order in which they are first met, from the lowest layer of the first
    // tube. With red under blue in the first of three tubes and blue under red in the second, the
    // result is red, blue and an empty tube.
    colors.resize(_TestTubes.size(), ColorID::NONE);
    for (int id = 0; const Ref<SingleTestTubeManager>& tube : _TestTubes) {
        tube->Init(id, std::vector(colors[id] == ColorID::NONE ? 0 : mLevel->_NumLayers, colors[id]));
        id++;
    }
}

// A finger needn't meet the glass: each tube has half its size more around it.
Ref<SingleTestTubeManager> Board::TubeAt(Vec2 place) const {
    // At scale 1 the box is 1.1625 wide and 5.4375 high. Where boxes overlap, the earlier tube in
    // _TestTubes gets the tap.
    Vec2 reach = TubeSize() * 0.75f;
    for (const Ref<SingleTestTubeManager>& tube : _TestTubes)
        if (Vec2 middle = tube->Owner()->LocalPosition() - Vec2(0, TubeSize().y / 2);
            Box{middle - reach, middle + reach}.Contains(place))
            return tube;
    return {};
}

// A tube with liquid must be full as well as of one colour: two tubes with two red layers each,
// where four fit, still have to be joined.
bool Board::IsSorted() const {
    auto isEmpty = [](const auto& tube) { return tube->NumLayers() == 0; };
    return std::ranges::count_if(_TestTubes, isEmpty) >= mLevel->_NumberOfEmptyTubes &&
           std::ranges::all_of(_TestTubes,
                               [&](const auto& tube) { return isEmpty(tube) || (!HasRoom(*tube) && tube->HasOneColor()); });
}

// An empty tube can take any colour, so the rack isn't stuck while it has one. Otherwise a pour
// needs two different tubes with the same top colour, and room in the second. Pours that only go
// back and forth still count as possible.
bool Board::IsStuck() const {
    for (const Ref<SingleTestTubeManager>& tube : _TestTubes)
        for (const Ref<SingleTestTubeManager>& other : _TestTubes)
            if (tube->NumLayers() == 0 || (tube != other && tube->TopColor() == other->TopColor() && HasRoom(*other)))
                return false;
    return true;
}

void TestTubeSelectionScript::OnPointerClick(PointerEvent& event) {
    Ref<Board> rack = Game()->m_BoardScript;
    if (Ref<SingleTestTubeManager> tube = rack->TubeAt(rack->Owner()->ToLocal(event.world)); tube && Game()->TakesInput())
        Game()->OnTestTubeTapped(tube);
}

// ---- The board ----

bool TestTubesManager::SetUp() {
    std::vector<Ref<SingleTestTubeManager>>& tubes = m_BoardScript->_TestTubes;
    // Tubes beyond the level's number are dropped. If the rack has too few, the resize adds null
    // references, which the next check finds.
    tubes.resize(std::max(m_LevelData->_TotalNumberOfTubes, 0));
    if (tubes.empty() || std::ranges::count(tubes, nullptr) > 0 || m_LevelData->_TubeColors.size() < tubes.size())
        return WrongData("it needs {} tubes, and a filling for each", tubes.size());
    if (m_LevelData->_NumLayers < 1 || m_LevelData->_NumLayers > 4)
        return WrongData("a tube holds 1 to 4 layers");
    // The range of _NumColors is tested before Layers() is called, because Layers() resizes to
    // that number.
    for (const ColorIDsInATube& tube : m_LevelData->_TubeColors | std::views::take(tubes.size()))
        if (tube._NumColors < 0 || tube._NumColors > m_LevelData->_NumLayers || std::ranges::count(tube.Layers(), ColorID::NONE))
            return WrongData("a tube's _NumColors doesn't fit its colours");
    return true;
}

void TestTubesManager::LayOut() {
    mLiftedTube = nullptr;
    m_BoardScript->InitBoard(m_LevelData);
}

void TestTubesManager::ShowSolved() {
    // LayOut comes first, as SkipLevel reads the level that InitBoard sets.
    LayOut();
    m_BoardScript->SkipLevel();
    SetShown(m_PouringLiquid, false);
    SetShown(m_FailedStateParent, false);
}

// ---- Taps ----

void TestTubesManager::OnTestTubeTapped(Ref<SingleTestTubeManager> tube) {
    // The second tap ends the lift whatever comes of it: the same tube is put down, a legal one is
    // poured into, and another is refused without being lifted itself.
    Ref<SingleTestTubeManager> from = std::exchange(mLiftedTube, nullptr);
    if (!from)
        return Lift(tube);
    if (from != tube && IsLegal(*from, *tube)) {
        Schedule(Transfer(from, tube));
        return;
    }
    PutDown(from);
    if (from != tube)
        Schedule(Refuse(tube));
}

// The caller makes sure that the tubes differ, since a partly filled tube would pass as its own
// target.
bool TestTubesManager::IsLegal(const SingleTestTubeManager& from, const SingleTestTubeManager& to) const {
    return from.NumLayers() > 0 && m_BoardScript->HasRoom(to) && (to.NumLayers() == 0 || to.TopColor() == from.TopColor());
}

void TestTubesManager::Lift(Ref<SingleTestTubeManager> tube) {
    mLiftedTube = tube;
    tube->Raise(OrderOf(*tube, true));
    tube->Owner()->SetLocalPosition(tube->RestPlace() + Vec2(0, m_BoardScript->TubeSize().y / 6));
}

void TestTubesManager::PutDown(Ref<SingleTestTubeManager> tube) {
    tube->SetToIdle();
    tube->Raise(OrderOf(*tube, false));
    PlaySound(m_SettlingSound);
}

Routine TestTubesManager::Refuse(Ref<SingleTestTubeManager> to) {
    Lock busy = Busy();
    float y = to->RestPlace().y;
    for (int hop = 0; hop < 4; hop++) {
        co_await Play(LocalMoveYTo(to->Owner(), y + 0.1f, 0.1f));
        co_await Play(LocalMoveYTo(to->Owner(), y, 0.1f));
    }
}

// ---- A pour ----

Routine TestTubesManager::Transfer(Ref<SingleTestTubeManager> from, Ref<SingleTestTubeManager> to) {
    Lock busy = Busy(), noInput = SceneInputOff();
    // With three red layers on top and a target that holds two of four, two layers move and one
    // stays.
    int layers = std::min(from->TopRun(), m_LevelData->_NumLayers - to->NumLayers());
    float side = to->RestPlace().x >= 0 ? -1 : 1; // clockwise, or to the other side
    float amount = static_cast<float>(from->NumLayers()), first = from->PouringAngle(amount);
    // The number of layers is read at each call, so the same function serves before the pour and,
    // with fewer layers, after it.
    auto tilt = [=](float angle) { from->SendData(side * angle, static_cast<float>(from->NumLayers())); };

    from->Raise(std::max(OrderOf(*from, true), OrderOf(*to, true)));
    co_await Play(FlyTo(from, to->RestPlace() + Vec2(0, m_BoardScript->TubeSize().x * 2.5f)));
    co_await Play(NumberTo(0, first, first / from->m_SpeedOfTilting, tilt, {.ease = Ease::Linear}));
    sounds.Loop(m_PouringSound);
    // The target gets its layers before the pour, because SendData draws no more than a tube has.
    // The source keeps its own until the pour is over, for the same reason.
    to->SetReceivingColor(from->TopColor(), layers);
    co_await Play(Pour(from, to, layers, side));
    from->PouringDone(layers);
    sounds.Stop(m_PouringSound);
    SetShown(m_PouringLiquid, false);
    // This is the angle at which the pour ended, so the tube swings back without a jump.
    float last = from->PouringAngle(amount - static_cast<float>(layers));
    co_await Play(NumberTo(last, 0, last / from->m_SpeedOfTilting / 4, tilt, {.ease = Ease::Linear}));
    co_await Play(FlyTo(from, from->RestPlace()));
    PutDown(from);
    CheckForCompletion();
}

Tween TestTubesManager::FlyTo(Ref<SingleTestTubeManager> tube, Vec2 place) const {
    return LocalMoveTo(tube->Owner(), place, 10, {.bySpeed = true});
}

// One tilts just as far as its liquid reaches the lip, and the other fills by what has left.
Tween TestTubesManager::Pour(Ref<SingleTestTubeManager> from, Ref<SingleTestTubeManager> to, int layers, float side) {
    // The target already counts the new layers, so they are taken off again. If it had one and
    // gets two, it is drawn from 1 up to 3 layers, in 0.4 seconds at 5 layers a second.
    float full = static_cast<float>(from->NumLayers()), target = static_cast<float>(to->NumLayers() - layers);
    auto pour = [=, this](float poured) {
        from->SendData(side * from->PouringAngle(full - poured), full - poured);
        to->SendData(0, target + poured);
        SetPointsOfPouringLiquid(*from, *to, side);
    };
    float amount = static_cast<float>(layers);
    return NumberTo(0, amount, amount / from->m_SpeedOfPouring, pour, {.ease = Ease::Linear});
}

void TestTubesManager::SetPointsOfPouringLiquid(const SingleTestTubeManager& from, const SingleTestTubeManager& to, float side) {
    Ref<Object> edge = side < 0 ? from._RightPoint : from._LeftPoint;
    if (!m_PouringLiquid || !edge || !to._SurfacePointY)
        return;
    Ref<Object> stream = m_PouringLiquid->Owner();
    Vec2 lip = stream->ToLocal(edge->Position());
    SetShown(m_PouringLiquid, true);
    // Both points share the x of the lip, so the stream is upright in its own object's space, from
    // the target's surface to the lip.
    m_PouringLiquid->_Points = {{lip.x, stream->ToLocal(to._SurfacePointY->Position()).y}, lip};
    m_PouringLiquid->_Color = ColorOf(to.TopColor());
    // The stream lies between the tubes: over a target at 5 it gets 6, and the pouring tube has at
    // least 7.
    m_PouringLiquid->_Order = OrderOf(to, false) + 1;
}

// ---- After it ----

void TestTubesManager::CheckForCompletion() {
    // This is asked first, because a sorted rack without an empty tube would also count as stuck.
    if (m_BoardScript->IsSorted())
        Completed();
    else if (m_BoardScript->IsStuck())
        Schedule(FailedLevel());
}

Routine TestTubesManager::FailedLevel() {
    Lock busy = Busy();
    SetShown(m_FailedStateParent, true);
    // The rack is filled anew at once, while the message stays for 2.5 seconds.
    m_BoardScript->InitBoard(m_LevelData);
    co_await Seconds(2.5f);
    SetShown(m_FailedStateParent, false);
}

} // namespace KH2_CH5_SC3_PZ5_Test_Tube_Puzzle
