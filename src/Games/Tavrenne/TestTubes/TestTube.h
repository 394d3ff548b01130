#pragma once
// One test tube of the puzzle: its layers of liquid, how it tilts, and the mesh that shows both.
#include "Engine/Drawing/MeshRenderer.h"
#include "Games/Base/Puzzle.h"

namespace KH2_CH5_SC3_PZ5_Test_Tube_Puzzle {

enum class ColorID { NONE, RED, GREEN, BLUE, YELLOW, CYAN, MAGENTA, LIGHT_RED, LIGHT_GREEN, LIGHT_BLUE };
Color ColorOf(ColorID id);

// The liquid in a tube whose lip has its middle at the object's place. However the tube is turned, each surface stays level.
class TubeLiquid : public MeshRenderer {
public:
    struct Layer {
        Color color;
        float top; // its surface, on the tube's middle line: 0 is the bottom, 1 the lip
    };
    void Show(Vec2 size, float angle, const std::vector<Layer>& layers); // the lowest first

private:
    void Fill(const std::vector<Vec2>& shape, Color color);
};

class SingleTestTubeManager : public Component {
public:
    Ref<Object> REQUIRED(m_TestTube); // the glass, which turns about the middle of its lip
    Ref<TubeLiquid> REQUIRED(m_LiquidMaterial);
    Ref<Object> FIELD(_LeftPoint); // the two sides of the lip
    Ref<Object> FIELD(_RightPoint);
    Ref<Object> FIELD(_SurfacePointY);      // follows the surface of the liquid
    float FIELD(m_SpeedOfTilting, 5);       // degrees a second; four times that to become straight again
    float FIELD(m_SpeedOfPouring, 5);       // layers a second
    float FIELD(m_FractionVolume, 0.2f);    // the part of the tube that a layer fills
    float FIELD(m_GameObjectScaleX, 0.74f); // the tube's width and height
    float FIELD(m_GameObjectScaleY, 3.63f);

    void Init(int id, std::vector<ColorID> layers);
    void SetToIdle();
    void Raise(int order);
    int Id() const { return mId; }
    Vec2 RestPlace() const { return mRestPlace; }

    // ---- Its layers ----
    int NumLayers() const { return static_cast<int>(mLayers.size()); }
    ColorID TopColor() const { return mLayers.empty() ? ColorID::NONE : mLayers.back(); }
    int TopRun() const; // how many layers at the top have the same colour
    bool HasOneColor() const { return TopRun() == NumLayers(); }
    void SetReceivingColor(ColorID color, int layers) { mLayers.insert(mLayers.end(), layers, color); }
    void PouringDone(int layers) { mLayers.resize(mLayers.size() - layers); }

    // ---- How it is seen. Amounts are counted in layers ----
    float PouringAngle(float amount) const; // the angle at which so much liquid just reaches the lip
    void SendData(float angle, float amount);

private:
    void Created() override { mRestPlace = Owner()->LocalPosition(); }
    float SurfaceOf(float amount, float angle) const;

    std::vector<ColorID> mLayers; // the lowest first
    int mId = 0;
    Vec2 mRestPlace;
    SHOWN(mLayers);
};

} // namespace KH2_CH5_SC3_PZ5_Test_Tube_Puzzle
