#pragma once
#include <functional>
#include <string>

namespace Services {

enum class ShareResult { Unknown, Done, Cancelled };

// How the phone's system lets players tell others about the app.
class Sharing {
public:
    static Sharing& Current();
    virtual ~Sharing() = default;
    virtual void Share(const std::string& text, const std::string& link, std::function<void(ShareResult)> closed) = 0;
    virtual void RequestReview() = 0; // the system decides whether it asks the player
};

} // namespace Services
