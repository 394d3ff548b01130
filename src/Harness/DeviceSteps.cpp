// The steps about the device and the app's life on it.
#include "Engine/Core/Assets/Reader.h"
#include "Engine/Core/Time/WallClock.h"
#include "Engine/Drawing/PictureDelay.h"
#include "Engine/Drawing/Screen.h"
#include "Engine/Input/Keyboard.h"
#include "Harness/Play.h"

namespace Engine {

PLAY_STEP("shot", "FILE") {
    if (!Screen::Current().SavePicture(words[0]))
        FailPlay("the picture can't be saved");
}

PLAY_STEP("type", "TEXT...") {
    Keyboard::Current().Type(words.Joined());
    play.Frame();
}

PLAY_STEP("screen", "WIDTH HEIGHT") {
    Screen::Current().SetSize({static_cast<float>(words.Number(0)), static_cast<float>(words.Number(1))});
    play.Frame();
}

// The size is copied now, and the returned function sets it again.
PLAY_KEEPS {
    return [size = Screen::Current().Size()] { Screen::Current().SetSize(size); };
}

// The word "take" is words[0], so the seconds are at index 1.
PLAY_STEP("pictures", "take SECONDS") { PictureDelay::Current().seconds = words.Number(1); }

// Copies the whole object, so a field added to PictureDelay is restored as well.
PLAY_KEEPS {
    return [delay = PictureDelay::Current()] { PictureDelay::Current() = delay; };
}

PLAY_STEP("clock", "by NUMBER seconds | by NUMBER minutes | by NUMBER hours | by NUMBER days | to 2024-05-01T18:00:00") {
    static const std::map<std::string, double> cSeconds{{"seconds", 1}, {"minutes", 60}, {"hours", 3600}, {"days", 86400}};
    // The unit is the third word: "by 90 minutes" gives 90 * 60 = 5400 seconds, which are then
    // rounded to the precision of TimeSpan.
    if (words[0] == "by")
        return WallClock::Current().Move(round<TimeSpan>(std::chrono::duration<double>(words.Number(1) * cSeconds.at(words[2]))));
    // The reader counts mistakes, so they have to be checked before the clock is set. A miswritten
    // date leaves the clock as it was. The list of assets is there because Reader takes one.
    std::vector<std::shared_ptr<Asset>> uses;
    Reader reader("a play", uses);
    DateTime time;
    Codec<DateTime>::Read(time, words[1], reader);
    if (reader.Mistakes() > 0)
        throw PlaySteps::Miswritten();
    WallClock::Current().Set(time);
}

// Returns to the saved moment itself, without adding the time that has passed since.
PLAY_KEEPS {
    return [now = WallClock::Current().Now()] { WallClock::Current().Set(now); };
}

PLAY_STEP("focus", "lost | gained") {
    World::Current().SetFocus(words[0] == "gained");
    play.Frame();
}

PLAY_STEP("quit") { play.Quit(); }
PLAY_STEP("kill") { play.Kill(); }

} // namespace Engine
