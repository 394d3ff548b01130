#include "Services/Sharing.h"

#include "Engine/Data/DataFolder.h"
#include "Harness/EngineTest.h"

using namespace Engine;
using namespace Services;

using SharingTest = EngineTest;

TEST_F(SharingTest, ReportsHowTheSheetWasClosed) {
    std::vector<ShareResult> results;
    for (const char* order : {"service mend", "service fail share"}) {
        play.RunStep(order);
        Sharing::Current().Share("Hey", "https://store.example", [&](ShareResult result) { results.push_back(result); });
        EXPECT_EQ(results.size(), order == std::string("service mend") ? 0 : 1) << "it isn't closed inside the call";
        play.Wait(1);
    }
    EXPECT_EQ(results, (std::vector{ShareResult::Done, ShareResult::Cancelled}));
    EXPECT_EQ(DataFolder::Current().Read("events.log")->find("Sharing Share text=Hey link=https://store.example\n"), 0);
}
