#pragma once
// Where the scene hint points in three views of Ostrevel's eighth chapter. Each view has a checklist over what the player has
// collected, used, solved and opened; its first row that holds tells what to do next.
#include "Games/Base/Prelude.h"

#include <initializer_list>

namespace com::Quarrow::ozc::Chapter8 {

class HintView : public Component {
public:
    int FIELD(m_ViewId); // tells its hints from those of other views: each is paid for once

    virtual void ShowHint() {}

protected:
    using Hint = std::function<void()>;
    struct Row {
        bool holds;
        Hint hint = {}; // if none is set, there is nothing to point at
    };
    static void ShowFirst(std::initializer_list<Row> rows);

    static bool WasInventoryCollected(const std::string& item);
    static bool WasInventoryConsumed(const std::string& item);
    static bool WasMiniGameCompleted(const std::string& id);
    static bool IsPopupOpen();
    static std::string OpenPopupName();
    static bool IsActive(Ref<Object> object) { return object && object->IsActive(); }

    // The hints have a number, a target, and perhaps words with the id of their translation.
    Hint PointToObject(int number, const std::string& target, const std::string& text = "", const std::string& textId = "") const;
    Hint PointInventoryToScene(int number, const std::string& target, const std::string& item) const;
    Hint ShowGlowHint(int number, const std::string& target, const std::string& spot) const;
    Hint PointToBackButton(int number, const std::string& text = "", const std::string& textId = "") const;

private:
    int IdOf(int number) const;
};

class HintView1 : public HintView {
public:
    Ref<Object> FIELD(m_SofaTrigger);
    Ref<Object> FIELD(m_GlassDoorOpen);

    void ShowHint() override;

private:
    void ShowHintInPopup(const std::string& popup) const;
};

class HintView2 : public HintView {
public:
    Ref<Object> FIELD(m_WirePlugged);
    Ref<Object> FIELD(m_IsPopupOpen);
    Ref<Object> FIELD(m_ServerFailed); // destroyed once it is dealt with

    void ShowHint() override;

private:
    void ShowHintInPopup(const std::string& popup) const;
};

class HintView3 : public HintView {
public:
    Ref<Object> FIELD(m_SwitchBoxOpen);
    Ref<Object> FIELD(m_BrokenServer);

    void ShowHint() override;
};

} // namespace com::Quarrow::ozc::Chapter8
