#pragma once
#include "App/PlayerData/PlayerProgress.h"
#include "App/PlayerData/SaveData.h"

namespace Quarrow::App {

// A chapter scene, as its save sees it.
class SavedScene {
public:
    // Sets the story's "current_view" and "current_view_id" to that view, or to the start view when none has the id, and
    // its "loading" to false.
    virtual void ResumeAt(const std::string& viewId) = 0;
    virtual void SetCurrentViewId(const std::string& viewId) = 0;              // the story's "current_view_id"
    virtual void SaveViews(std::map<std::string, GameViewData>& viewData) = 0; // every view of every sub-scene, by its id

protected:
    ~SavedScene() = default;
};

// The part of UserGameData that keeps the chapter in play, in one file for each game. The backend has no copy.
class ChapterSave : public PlayerProgress {
public:
    // Null while there is no record. Don't keep them over a frame.
    SaveData* pSceneData() { return mSceneData ? &*mSceneData : nullptr; }
    ChapterData* CurrentChapterData() { return mSceneData ? &mSceneData->currentChapterData : nullptr; }

    // Another chapter's file stays until this one has been set up, since its download may fail.
    int ChapterSelected(int chapter);  // gives the scene in which it goes on
    bool LoadChapterData(int chapter); // false if it begins anew
    void ChapterSceneSwitched(int scene);
    void LoadSceneStateSavedData(Ref<SavedScene> scene); // from then on, there is a record, and saves are written
    void ResetChapter(int chapter);
    void ClearChapterData();

    // Older versions of the app kept the stories' histories in files of their own here.
    std::string FlowFolder() const { return SelectedGameId() + "/flow"; }
    Event<> SceneStateSaved; // the time to add what else belongs to the record

    // The file is written at the end of the frame. So it never shows half of what a tap does, such as a key that is used up
    // while its lock is still shut.
    void SaveSceneState();
    void SaveOnViewChanged(const std::string& viewId);
    void OnMainMenuLoadSaveState() { SaveSceneState(); }

    void SetNextViewIDExplicit(const std::string& viewId); // reaches the file with the next save
    bool WasMiniGameCompleted(const std::string& id) const;

    void Created() override;

private:
    void ResetChapterState();
    void SaveOnSceneSwitch();
    void InitChapterData();
    void WriteChapterData();

    std::optional<SaveData> mSceneData;
    std::string mUnwritten; // the game whose file is due
    Ref<SavedScene> mScene; // none until it has been set up: what a half-loaded scene shows isn't worth saving
};

} // namespace Quarrow::App
