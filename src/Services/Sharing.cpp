#include "Services/Sharing.h"

#include "Engine/Core/Objects/World.h"
#include "Services/EventLog.h"
#include "Services/StandIns.h"

namespace Services {

// Notes in the event log what a phone would show.
class StandInSharing : public Sharing {
public:
    void Share(const std::string& text, const std::string& link, std::function<void(ShareResult)> closed) override {
        EventLog::Current().Add("Sharing", "Share", {{"text", text}, {"link", link}});
        StandIns::Current().Answer(
            [closed] { closed(StandIns::Current().Failure("share") ? ShareResult::Cancelled : ShareResult::Done); });
    }
    void RequestReview() override { EventLog::Current().Add("Sharing", "RequestReview", {}); }
};

Sharing& Sharing::Current() { return Engine::World::Current().Part<StandInSharing>(); }

} // namespace Services
