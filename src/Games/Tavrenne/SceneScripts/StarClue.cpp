// A pendulum that travels from node to node of a figure: without end, or once round, drawing a line with each move. When the
// last line is drawn, the story goes on. The scene starts, pauses and stops it.
#include "Flow/Block.h"
#include "Games/Base/Prelude.h"

namespace com::quarrow::kh2::chapter8::popup::cluepopup {

class CluePopupManager;

class Line : public Component {
public:
    Ref<Object> REQUIRED(start);
    Ref<Object> REQUIRED(end);
    Ref<SpriteRenderer> REQUIRED(m_Renderer);
    float FIELD(width);

    void UpdateSize(); // lays it between its two nodes
};

class Swinging_Object : public Component {
public:
    Ref<CluePopupManager> REQUIRED(popupManager);
    std::string FIELD(moveID); // the id of its moves

    void MoveInPathWithoutDrawingLine();
    void MoveandFormStar();
    void PauseMovement() { Tweens(moveID).Pause(); }
    void ResumeMovement() { Tweens(moveID).Resume(); }
    void KillMovement();

private:
    void Started() override { mStartPosition = Owner()->LocalPosition(); }
    void Move(void (Swinging_Object::*then)());
    void GoOnTouring();
    void GoOnDrawing();
    int LastStep() const;

    int mStep = 0;
    Vec2 mStartPosition;
    SHOWN(mStep);
};

class CluePopupManager : public Component {
public:
    struct PathsData {
        Ref<Object> FIELD(endNode);
    };
    std::vector<PathsData> REQUIRED(pathsDatas);       // one for each step of the figure
    std::vector<Ref<Object>> REQUIRED(scalelinedatas); // the line of each step
    Ref<Swinging_Object> REQUIRED(swinging_Object);
    Ref<Flow::Block> FIELD(block);

    void MoveWithoutLine() { swinging_Object->MoveInPathWithoutDrawingLine(); }
    void MoveWithLineDrawing() { swinging_Object->MoveandFormStar(); }
    void PauseMovment() { swinging_Object->PauseMovement(); }
    void ResumeMovement() { swinging_Object->ResumeMovement(); }
    void KillMovement() { swinging_Object->KillMovement(); }
    void ExecuteStoryBlock() { RunBlock(block); }

private:
    void AppQuitting() override { KillMovement(); }
};

COMPONENT(Line, UpdateSize)
COMPONENT(Swinging_Object, MoveInPathWithoutDrawingLine, MoveandFormStar, PauseMovement, ResumeMovement, KillMovement)
COMPONENT(CluePopupManager, MoveWithoutLine, MoveWithLineDrawing, PauseMovment, ResumeMovement, KillMovement, ExecuteStoryBlock)

// ---- The figure ----

void Line::UpdateSize() {
    Ref<Object> parent = Owner()->Parent();
    Vec2 from = start->PositionIn(parent), to = end->PositionIn(parent);
    Owner()->SetLocalPosition((from + to) / 2);
    Owner()->SetLocalAngle((to - from).Angle());
    m_Renderer->_Size = {Distance(start->LocalPosition(), end->LocalPosition()), width};
}

// ---- The pendulum ----

int Swinging_Object::LastStep() const { return static_cast<int>(popupManager->scalelinedatas.size()) - 1; }

// In its parent's frame, which may still be growing with the close-up.
void Swinging_Object::Move(void (Swinging_Object::*then)()) {
    Vec2 node = popupManager->pathsDatas.at(mStep).endNode->PositionIn(Owner()->Parent());
    Tweens(moveID).Kill(); // the scene may call this during a move
    Play(LocalMoveTo(Owner(), node, 1, {.id = moveID, .complete = [this, then] { (this->*then)(); }}));
}

void Swinging_Object::MoveInPathWithoutDrawingLine() { Move(&Swinging_Object::GoOnTouring); }

void Swinging_Object::GoOnTouring() {
    mStep = mStep < LastStep() ? mStep + 1 : 0;
    MoveInPathWithoutDrawingLine();
}

void Swinging_Object::MoveandFormStar() {
    Play(ScaleTo(popupManager->scalelinedatas.at(mStep), 1, 1));
    Move(&Swinging_Object::GoOnDrawing);
}

void Swinging_Object::GoOnDrawing() {
    if (mStep >= LastStep())
        return popupManager->ExecuteStoryBlock();
    mStep++;
    MoveandFormStar();
}

void Swinging_Object::KillMovement() {
    mStep = 0;
    Tweens(moveID).Kill();
    Owner()->SetLocalPosition(mStartPosition);
}

} // namespace com::quarrow::kh2::chapter8::popup::cluepopup
