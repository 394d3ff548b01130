#include "TestTube.h"

#include <numbers>

namespace KH2_CH5_SC3_PZ5_Test_Tube_Puzzle {

COMPONENT(TubeLiquid)
COMPONENT(SingleTestTubeManager)

static float Tangent(float degrees) { return std::tan(std::abs(degrees) * std::numbers::pi_v<float> / 180); }

Color ColorOf(ColorID id) {
    switch (id) {
    case ColorID::RED: return {1, 0, 0};
    case ColorID::GREEN: return {0, 1, 0};
    case ColorID::BLUE: return {0, 0, 1};
    case ColorID::YELLOW: return {1, 0.92156863f, 0.015686275f};
    case ColorID::CYAN: return {0, 1, 1};
    case ColorID::MAGENTA: return {1, 0, 1};
    case ColorID::LIGHT_RED: return {1, 0.5f, 0.5f};
    case ColorID::LIGHT_GREEN: return {0.43f, 0, 0}; // a dark red, whatever its name says
    case ColorID::LIGHT_BLUE: return {0.5f, 0.5f, 1};
    case ColorID::NONE: break;
    }
    return {0, 0, 0, 0};
}

// ---- The mesh ----

// The tube has a round bottom, and the middle of its lip is at 0, 0.
static std::vector<Vec2> InsideOfTube(Vec2 size) {
    float radius = size.x / 2;
    std::vector<Vec2> shape = {{radius, 0}, {-radius, 0}};
    for (int degrees = 180; degrees <= 360; degrees += 15)
        shape.push_back(Direction(static_cast<float>(degrees)) * radius - Vec2(0, size.y - radius));
    return shape;
}

// What of a convex shape lies on the lower side of a level line through a point.
static std::vector<Vec2> PartBelow(const std::vector<Vec2>& shape, Vec2 up, Vec2 point) {
    std::vector<Vec2> part;
    for (size_t i = 0; i < shape.size(); i++) {
        Vec2 a = shape[i], b = shape[(i + 1) % shape.size()];
        float heightA = (a - point).Dot(up), heightB = (b - point).Dot(up);
        if (heightA <= 0)
            part.push_back(a);
        if (heightA * heightB < 0)
            part.push_back(Lerp(a, b, heightA / (heightA - heightB)));
    }
    return part;
}

// The upper layers come first, and the lower ones cover them.
void TubeLiquid::Show(Vec2 size, float angle, const std::vector<Layer>& layers) {
    _Points.clear();
    _Triangles.clear();
    Vec2 up = Direction(90 - angle);
    for (const Layer& layer : layers | std::views::reverse)
        Fill(PartBelow(InsideOfTube(size), up, {0, (layer.top - 1) * size.y}), layer.color);
}

void TubeLiquid::Fill(const std::vector<Vec2>& shape, Color color) {
    int first = static_cast<int>(_Points.size());
    for (Vec2 point : shape)
        _Points.push_back({point, color, {}});
    for (int i = 2; i < std::ssize(shape); i++)
        _Triangles.insert(_Triangles.end(), {first, first + i - 1, first + i});
}

// ---- The tube ----

void SingleTestTubeManager::Init(int id, std::vector<ColorID> layers) {
    mId = id;
    mLayers = std::move(layers);
    SetToIdle();
}

void SingleTestTubeManager::Raise(int order) {
    if (Ref<SortingGroup> group = Get<SortingGroup>())
        group->_Order = order;
}

void SingleTestTubeManager::SetToIdle() {
    Owner()->SetLocalPosition(mRestPlace);
    SendData(0, static_cast<float>(NumLayers()));
}

int SingleTestTubeManager::TopRun() const {
    auto other = std::ranges::find_if(mLayers | std::views::reverse, [this](ColorID color) { return color != TopColor(); });
    return static_cast<int>(other - std::ranges::rbegin(mLayers));
}

void SingleTestTubeManager::SendData(float angle, float amount) {
    m_TestTube->SetLocalAngle(angle);
    std::vector<TubeLiquid::Layer> layers;
    for (int i = 0; i < NumLayers() && static_cast<float>(i) < amount; i++)
        layers.push_back({ColorOf(mLayers[i]), SurfaceOf(std::min(static_cast<float>(i + 1), amount), angle)});
    m_LiquidMaterial->Show({m_GameObjectScaleX, m_GameObjectScaleY}, angle, layers);
    if (_SurfacePointY)
        _SurfacePointY->SetPosition(m_LiquidMaterial->Owner()->ToWorld({0, (SurfaceOf(amount, angle) - 1) * m_GameObjectScaleY}));
}

// The height of the surface on the tube's middle line. In a tilted tube the surface rises towards the lip, and a little liquid
// lies in a corner.
float SingleTestTubeManager::SurfaceOf(float amount, float angle) const {
    float volume = amount * m_FractionVolume, rise = Tangent(angle) * m_GameObjectScaleX / m_GameObjectScaleY / 2;
    return volume >= rise ? volume : 2 * std::sqrt(rise * volume) - rise;
}

float SingleTestTubeManager::PouringAngle(float amount) const {
    float volume = amount * m_FractionVolume, rise = volume >= 0.5f ? 1 - volume : Ratio(1, 4 * volume);
    float degrees = std::atan(2 * rise * m_GameObjectScaleY / m_GameObjectScaleX) * 180 / std::numbers::pi_v<float>;
    return volume > 0 ? std::min(degrees, 89.9f) : 89.9f;
}

} // namespace KH2_CH5_SC3_PZ5_Test_Tube_Puzzle
