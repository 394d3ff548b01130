#include "Flow/Dialogue/SayDialog.h"

#include "Engine/Core/Objects/Showing.h"
#include "Engine/Core/Objects/World.h"
#include "Engine/Sound/SoundSource.h"
#include "Flow/Dialogue/DialogInUse.h"
#include "Flow/Dialogue/Turn.h"
#include "Flow/Flowchart.h"

namespace Flow {

COMPONENT(Character)
COMPONENT(SayDialog, Stop)
COMPONENT(CustomTag)

Ref<SayDialog> SayDialog::GetSayDialog() { return DialogInUse<SayDialog>::Find(); }
void SayDialog::SetActiveSayDialog(Ref<SayDialog> dialog) { DialogInUse<SayDialog>::Current() = dialog; }

void SayDialog::SetActive(bool active) {
    mIsWanted = active;
    if (Ref<CanvasGroup> group = Get<CanvasGroup>(); group && active) {
        TweensOf(group).Kill();
        group->_Alpha = 1;
    }
    Owner()->SetActive(active);
}

void SayDialog::SetCharacter(Ref<Character> character) {
    nameText->_Text = character ? Substitutions::Current().Apply(character->nameText) : "";
    nameText->_Color = character ? character->nameColor : Color();
}

void SayDialog::SetCharacterImage(Ref<Sprite> portrait) {
    SetShown(characterImage, portrait != nullptr);
    characterImage->_Sprite = portrait;
}

// ---- A line ----

RoutineTicket SayDialog::Say(const std::string& text, const SayOptions& options) {
    return mLine = Schedule(Write(text, options));
}

void SayDialog::Stop() {
    mLine.Stop();
    SetActive(false);
}

Routine SayDialog::Write(std::string text, SayOptions options) {
    mIsTapped = false;
    SetShown(continueMark, false);
    int written = options.clearPrevious ? 0 : storyText->Layout().characterCount;
    storyText->_Text = options.clearPrevious ? text : storyText->_Text + text;
    Ref<SoundSource> voice = Get<SoundSource>();
    if (options.voiceOverClip) {
        if (!voice)
            voice = Owner()->Add<SoundSource>();
        voice->_Clip = options.voiceOverClip;
        voice->Play();
    }

    double begin = World::Current().Now();
    int all = storyText->Layout().characterCount;
    for (int shown = written; shown < all && !mIsTapped && lettersPerSecond > 0;) {
        storyText->_VisibleCharacters = shown;
        co_await NextFrame();
        shown = written + static_cast<int>((World::Current().Now() - begin) * lettersPerSecond);
    }
    storyText->_VisibleCharacters = -1;

    if (options.waitForInput) {
        // Nobody has read the line yet. A double tap doesn't end it, nor does a tap that was meant to show the rest of it.
        co_await Seconds(0.3);
        mIsTapped = false;
        SetShown(continueMark, true);
        co_await Until([this] { return mIsTapped || !Owner()->IsActive(); }); // nobody can tap one that was put away
        SetShown(continueMark, false);
    }
    if (voice && options.waitForVO)
        co_await Until([voice] { return !voice || !voice->IsPlaying(); });
    if (voice && options.stopVoiceover)
        voice->Stop();
    if (options.fadeWhenDone)
        FadeAway();
}

// The story goes on meanwhile. If another line follows, the dialog stays.
void SayDialog::FadeAway() {
    if (Ref<CanvasGroup> group = Get<CanvasGroup>())
        Play(FadeTo(group, 0, fadeDuration, {.complete = [this] { Owner()->SetActive(false); }}));
    else
        Owner()->SetActive(false);
}

void SayDialog::Created() {
    DialogInUse<SayDialog>::Note(this);
    Owner()->SetActive(mIsWanted); // a file may show it
}

// Later than in Created, so that other components hear of the tap before nextLine.
void SayDialog::Started() { continueButton->_Clicked.Listen(this, &SayDialog::Tap); }

void SayDialog::PutAway() {
    if (!mLine.IsRunning())
        SetActive(false);
}

void SayDialog::Tap() {
    if (!Turn::IsTaken(*this)) // a line can stay after it has been read. A question stays until it is answered
        PutAway();
    mIsTapped = true;
    nextLine.Raise();
}

// ---- Tags ----

std::vector<Ref<CustomTag>> CustomTag::ActiveTags() { return World::Current().FindComponents<CustomTag>(); }

static void ReplaceAll(std::string& text, const std::string& symbol, const std::string& by) {
    for (size_t at = 0; !symbol.empty() && (at = text.find(symbol, at)) != std::string::npos; at += by.size())
        text.replace(at, symbol.size(), by);
}

std::string CustomTag::Replace(std::string text) {
    for (const Ref<CustomTag>& tag : ActiveTags()) {
        if (tag->tagStartSymbol == tag->tagEndSymbol && !tag->tagStartSymbol.empty()) {
            // The same symbol opens and closes by turns.
            bool opens = true;
            for (size_t at = 0; (at = text.find(tag->tagStartSymbol, at)) != std::string::npos; opens = !opens) {
                const std::string& by = opens ? tag->replaceTagStartWith : tag->replaceTagEndWith;
                text.replace(at, tag->tagStartSymbol.size(), by);
                at += by.size();
            }
            continue;
        }
        ReplaceAll(text, tag->tagStartSymbol, tag->replaceTagStartWith);
        if (!tag->replaceTagEndWith.empty())
            ReplaceAll(text, tag->tagEndSymbol, tag->replaceTagEndWith);
    }
    return text;
}

} // namespace Flow
