/*
 * Tries a board with many small changes in its content and lists what goes wrong. One unchanged
 * round comes first, because the gestures recorded in it are repeated in each trial. Then each
 * change is a job of its own for DoApart, which returns a text: the stage of the first error, a
 * line break and the error, or nothing. These texts are sorted into crashes, errors at the opening
 * and later errors, and equal errors of a field share a line. The overwritten looks are added at
 * the end.
 */
#include "Harness/Games/SpoiltBoard.h"

#include "App/Economy/PuzzleCard.h"
#include "Engine/Core/Assets/SceneFile.h"
#include "Harness/Games/Apart.h"
#include "Harness/Games/BoardTrial.h"
#include "Harness/Games/ContentChanges.h"
#include "Harness/Games/OverwrittenLooks.h"

namespace {

// ---- Playing ----

constexpr int cMostFrames = 2000; // the play may wait for something that never comes
// TryChanges compares the first line of a result with this to tell a refused board from a later
// error.
const std::string cOpening = "at the opening";

// Only logged errors count. A step that fails or a play that is stopped just ends the action, and
// the result stays empty if nothing was logged before. Exceptions of other types pass through.
std::string FirstErrorIn(const std::function<void()>& act) {
    std::string first;
    LogListener listener([&](LogLevel level, const std::string& text) {
        if (level == LogLevel::Error && first.empty())
            first = text;
    });
    try {
        act();
    } catch (const std::runtime_error&) { // the play doesn't fit this board
    } catch (const Play::Stop&) {
    }
    return first;
}

// Returns when the first error was logged, and the error in a second line. Nothing if all went well.
std::string PlayWithErrors(BoardTrial& trial, const std::vector<BoardTrial::Gesture>& gestures) {
    std::string found;
    auto attempt = [&](const std::string& when, const std::function<void()>& act) {
        // The action runs even if an error is already known, so a later stage can still crash and
        // be noticed. Only the first error is kept.
        if (const std::string error = FirstErrorIn(act); found.empty() && !error.empty())
            found = when + "\n" + error;
    };
    attempt(cOpening, [&] {
        trial.Open();
        // A board can refuse its content without logging anything. This makes an error of it,
        // which the listener in FirstErrorIn then picks up.
        if (!trial.play.Holds("running"))
            LogError("it doesn't run");
    });
    if (!found.empty())
        return found;

    // The counter lives in the function object: 2000 calls pass, and the next one throws.
    // FirstErrorIn catches the Stop, so a round that never ends isn't an error by itself.
    trial.watch = [frames = 0]() mutable {
        if (frames++ == cMostFrames)
            throw Play::Stop();
    };
    attempt("in the play", [&] { trial.PlayRound(); });
    trial.watch = {};
    if (trial.Game()->IsSolved())
        trial.Open();
    attempt("in the play", [&] {
        // Half of the gestures, rounded down, leave the board in the middle of a round: 3 of 7 are
        // made. So the reset and the skip have to cope with pieces that were already moved.
        for (size_t i = 0; i < gestures.size() / 2; i++) {
            trial.UntilItTakesInput();
            trial.Make(gestures[i]);
        }
    });
    attempt("at a reset", [&] { trial.Reset(); });
    attempt("at a skip", [&] {
        trial.Use("Skip");
        trial.play.Wait(2);
    });
    return found;
}

// ---- The list ----

void EraseAll(std::string& text, const std::string& part) {
    // An empty part would be found at 0 again and again, so it is ruled out. The search restarts
    // at the beginning, so it also finds what an erasure has joined: "aabb" without "ab" ends up
    // empty.
    for (size_t at; !part.empty() && (at = text.find(part)) != std::string::npos;)
        text.erase(at, part.size());
}

// One line for each field and error: "Lock.marks: one more, empty (it needs a mark for each dial)".
class Lines {
public:
    // A type name such as "Games.Lock" gives "Games.". Without a dot, rfind's npos plus 1 wraps to
    // 0, and the empty part is ignored by EraseAll. The board's object needs a parent here.
    explicit Lines(const Puzzle& game)
        : mKnown{game.Who() + ": ", game.Type().name.substr(0, game.Type().name.rfind('.') + 1),
                 game.Owner()->Parent()->Path() + "/"} {}

    void Add(const ContentChange& change, std::string error) {
        for (const std::string& known : mKnown)
            EraseAll(error, known);
        if (error.ends_with("it has to be set"))
            error = "REQUIRED";
        // The error is compared after it was shortened, so that errors differing only in the known
        // parts share a line.
        auto line = std::ranges::find_if(mLines, [&](const Line& l) { return l.where == change.where && l.error == error; });
        if (line == mLines.end())
            mLines.push_back({change.where, change.what, error});
        else
            line->what += ", " + change.what;
    }
    std::string Under(const std::string& heading) const {
        std::string text = mLines.empty() ? "" : heading + "\n";
        for (const Line& line : mLines)
            text += fmt::format("  {}: {} ({})\n", line.where, line.what, line.error);
        return text;
    }

private:
    struct Line {
        std::string where, what, error;
    };
    std::vector<Line> mLines;
    std::vector<std::string> mKnown; // what the errors needn't repeat
};

// ---- What is tried ----

SpoiltBoard TryChanges(Object& content, BoardTrial& trial) {
    const std::vector<ContentChange> changes = ChangesOfContent(content);
    const std::vector<BoardTrial::Gesture> gestures = trial.gestures; // each job's round records others
    std::vector<std::function<std::string()>> jobs;
    // The jobs refer to the elements of this list, which therefore has to stay alive and unchanged
    // until DoApart has returned. Results are matched to changes by their index.
    for (const ContentChange& change : changes)
        jobs.push_back([&] {
            change.make();
            std::string found = PlayWithErrors(trial, gestures);
            change.undo();
            return found;
        });
    const std::vector<JobResult> results = DoApart(jobs);

    SpoiltBoard found;
    Lines refused(*trial.Game()), later(*trial.Game());
    for (size_t i = 0; i < changes.size(); i++) {
        // Only the text is a reference here; the stage is a copy. For "at the opening\nit doesn't
        // run", the rest starts one character after the stage, behind the line break. A crash is
        // checked first, because its text isn't built like this.
        const std::string &text = results[i].text, when = text.substr(0, text.find('\n'));
        if (results[i].crashed)
            found.crashes.push_back(fmt::format("{}: {}\n{}", changes[i].where, changes[i].what, text));
        else if (when == cOpening)
            refused.Add(changes[i], text.substr(when.size() + 1));
        else if (!text.empty())
            later.Add(changes[i], when + ": " + text.substr(when.size() + 1));
    }
    found.list = refused.Under("Refused, or with an error at the opening:") + later.Under("With an error later:");
    return found;
}

std::string ListOverwrittenLooks(Object& content, BoardTrial& trial) {
    const std::vector<LookProperty> properties = LookProperty::All();
    std::vector<std::function<std::string()>> jobs;
    for (const LookProperty& property : properties)
        jobs.push_back([&] { return OverwrittenAtTheOpening(property, content, trial); });
    const std::vector<JobResult> results = DoApart(jobs);

    std::string list;
    for (size_t i = 0; i < properties.size(); i++)
        if (const std::string& names = results[i].text; !names.empty())
            list += fmt::format("  {}: {}\n", properties[i].name, names);
    return list.empty() ? "" : "Overwritten by the first opening:\n" + list;
}

} // namespace

SpoiltBoard Games::TryOtherContent(const PlayFile& file) {
    BoardTrial trial(file);
    trial.Open();
    trial.PlayRound();
    const auto board = Assets::Current().Load<SceneFile>(PuzzleCard::Find(trial.Game()->pId()).value().board, "a test");
    SpoiltBoard found = TryChanges(*board->Template(), trial);
    found.list += ListOverwrittenLooks(*board->Template(), trial);
    return found;
}
