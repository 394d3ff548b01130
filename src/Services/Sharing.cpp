#include "Services/Sharing.h"

#include "Engine/Objects/World.h"
#include "Services/EventLog.h"
#include "Services/StandIns.h"

namespace Services {

// Notes in the event log what a phone would show.
class StandInSharing : public Sharing {
public:
    void Share(const std::string& text, const std::string& link, std::function<void(ShareResult)> closed) override {
        CurrentEventLog().Add("Sharing", "Share", {{"text", text}, {"link", link}});
        CurrentStandIns().Answer(
            [closed] { closed(CurrentStandIns().Failure("share") ? ShareResult::Cancelled : ShareResult::Done); });
    }
    void RequestReview() override { CurrentEventLog().Add("Sharing", "RequestReview", {}); }
};

Sharing& CurrentSharing() { return Engine::World::Current().Part<StandInSharing>(); }

} // namespace Services
