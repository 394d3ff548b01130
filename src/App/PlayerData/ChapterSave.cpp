/*
 * Keeps the record of the chapter in play and decides when it reaches its file. ChapterSelected
 * reads the file and gives the scene to load. Once that scene is set up, LoadSceneStateSavedData
 * resumes it or begins a new record, and from then on changes only mark the file as due.
 * WriteChapterData, run in the Drawing and Leaving phases, collects the scene's views and writes.
 * A file is due only while there is a record, which is why writing doesn't check for one.
 */
#include "App/PlayerData/ChapterSave.h"

#include "App/Storage/FileHelper.h"
#include "App/Storage/Secure.h"

namespace Quarrow::App {

static const std::string cFile = "state.qrd";

void ChapterSave::Created() {
    for (Phase phase : {Phase::Drawing, Phase::Leaving})
        World::Current().On(phase, [self = Ref(this)] {
            if (self)
                self->WriteChapterData();
        });
}

int ChapterSave::ChapterSelected(int chapter) {
    mSelectedChapterIndex = chapter;
    LoadChapterData(chapter);
    return mSelectedChapterScene;
}

bool ChapterSave::LoadChapterData(int chapter) {
    // What is still due has to be written while the old record and its scene are here, as both are
    // replaced below.
    WriteChapterData();
    mScene = nullptr;
    std::optional<std::string> text = FileHelper::LoadStringFile(cFile, SelectedGameId());
    mSceneData = text ? FromJson<SaveData>(Secure::Decrypt(*text, Secure::ProgressKey())) : std::nullopt;
    // If the file holds chapter 2, scene 1, unfinished, then chapter 2 goes on in scene 1, and
    // chapter 3 begins at 0.
    if (mSceneData && CurrentChapterData()->chapterIndex == chapter && !mSceneData->isFinished) {
        mSelectedChapterScene = CurrentChapterData()->sceneIndex;
        return true;
    }
    if (text && !mSceneData)
        LogWarning("Expectopn in chpater data loading");
    mSelectedChapterScene = 0;
    mSceneData.reset();
    return false;
}

void ChapterSave::ChapterSceneSwitched(int scene) {
    // Let go before the new record is written, or the views of the scene being left would end up
    // in it.
    mScene = nullptr;
    mSelectedChapterScene = scene;
    SaveOnSceneSwitch();
    UpdateServerData();
}

// The new file takes the old one's place at once. If there were none for a while, a kill would lead back to the first scene.
void ChapterSave::SaveOnSceneSwitch() {
    InitChapterData();
    // Set directly, since SaveSceneState does nothing without a scene.
    mUnwritten = SelectedGameId();
    WriteChapterData();
    FileHelper::DeleteFolder(FlowFolder());
}

void ChapterSave::LoadSceneStateSavedData(Ref<SavedScene> scene) {
    const ChapterData* saved = CurrentChapterData();
    if (!saved || saved->chapterIndex != mSelectedChapterIndex || saved->sceneIndex != mSelectedChapterScene) {
        // The reset comes first, because it also drops the record. Either way, there is one when
        // its view is read below.
        ResetChapterState();
        InitChapterData();
    } else if (pProgression().lastPlayedChapter != mSelectedChapterIndex) { // he has been in another since, or on another device
        UpdateServerData();
    }
    scene->ResumeAt(CurrentChapterData()->focusedViewID);
    // From here on, SaveSceneState marks the file as due.
    mScene = scene;
}

void ChapterSave::ResetChapter(int chapter) {
    mSelectedChapterIndex = chapter;
    // True only if the file is this chapter's, so another chapter's save is left alone.
    if (LoadChapterData(chapter))
        ClearChapterData();
    mSelectedChapterScene = 0;
    std::erase(pProgression().completedChapters, chapter);
    UpdateServerData();
}

void ChapterSave::ResetChapterState() {
    ClearChapterData();
    UpdateServerData();
}

void ChapterSave::ClearChapterData() {
    mScene = nullptr; // its next save would bring the old state back
    mSceneData.reset();
    // A write still due would find no record.
    mUnwritten.clear();
    FileHelper::DeleteFile(cFile, SelectedGameId());
    FileHelper::DeleteFolder(FlowFolder()); // otherwise, an old story would resume in a fresh chapter
}

void ChapterSave::InitChapterData() {
    mSceneData = SaveData{.currentChapterData = {.chapterIndex = mSelectedChapterIndex, .sceneIndex = mSelectedChapterScene}};
}

void ChapterSave::WriteChapterData() {
    // The game's id was noted when the change was made, so the record goes to that game's file
    // even if another has been selected since. Emptying it first lets a listener of
    // SceneStateSaved ask for another write.
    std::string game = std::exchange(mUnwritten, "");
    if (game.empty())
        return;
    if (mScene) {
        mScene->SaveViews(CurrentChapterData()->viewData);
        SceneStateSaved.Raise();
    }
    FileHelper::SaveStringFile(Secure::Encrypt(ToJson(*mSceneData, TypeNames::Embedded), Secure::ProgressKey()), cFile, game);
}

void ChapterSave::SaveSceneState() {
    if (mScene)
        mUnwritten = SelectedGameId();
}

void ChapterSave::SaveOnViewChanged(const std::string& viewId) {
    if (!mScene)
        return;
    mScene->SetCurrentViewId(viewId);
    // This is the view in which ResumeAt opens the scene next time.
    SetNextViewIDExplicit(viewId);
    SaveSceneState();
}

void ChapterSave::SetNextViewIDExplicit(const std::string& viewId) {
    if (ChapterData* chapter = CurrentChapterData())
        chapter->focusedViewID = viewId;
}

bool ChapterSave::WasMiniGameCompleted(const std::string& id) const {
    return mSceneData && std::ranges::count(mSceneData->currentChapterData.completedMiniGames, id) > 0;
}

} // namespace Quarrow::App
