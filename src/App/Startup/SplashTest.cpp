/*
 * Checks that the splash shows its figure, plays it and loads the next scene, whichever way the
 * file had hidden it.
 */
#include "Harness/EngineTest.h"

using namespace Engine;

using SplashTest = EngineTest;

TEST_F(SplashTest, AFigureThatItsFileHidesFadesInAndPlays) {
    File("boot.json", R"({"name": "Boot"})");
    for (const char* hidden : {R"("active": false, "Image": {})", R"("Image": {"_Color": "#ffffff00"})"}) {
        Scene(fmt::format(R"({{"name": "Sheet", "Canvas": {{}}, "children": [{{"name": "Figure", {},
            "Skeleton": {{"_Animations": {{"Main_Animation": {{"length": 1}}}}}}}}],
            "Splash": {{"graphic": "Sheet/Figure", "sceneToLoadName": "boot.json"}}}})",
                          hidden));
        // The fade takes 1 second by default, so it is over after 1.1; the animation's 1 second
        // then fits into the 2.
        play.RunText("wait 1.1\nexpect Figure active\nexpect Figure CanvasGroup._Alpha 1\nexpect Figure Image._Color "
                     "white\nuntil Boot active within 2");
    }
}
