#pragma once
#include "Engine/Core/Assets/Asset.h"
#include "Engine/Core/Objects/Object.h"
#include "Engine/Core/Time/Routine.h"

#include <cstdint>

namespace Engine {

struct ContentLoad;
class Sprite;

// A download or the loading of a scene. co_await gives whether it succeeded. If you drop the ticket, the download goes on.
class ContentTicket {
public:
    explicit ContentTicket(std::shared_ptr<ContentLoad> load) : mLoad(std::move(load)) {}
    bool IsRunning() const;
    void Cancel();                 // it fails at once. Files that another download needs too are still fetched
    int64_t BytesReceived() const; // grows while data arrives, also that of the host's catalogue, which isn't part of BytesDone
    int64_t BytesDone() const;
    int64_t BytesTotal() const; // the size of the files that were missing on this device
    float Completion() const;   // 0 to 1

    auto operator co_await() const {
        struct Awaiter : Wait {
            ContentTicket ticket;
            bool await_ready() const { return !ticket.IsRunning(); }
            bool await_resume() const { return ticket.Succeeded(); }
        };
        return Awaiter{Until([ticket = *this] { return !ticket.IsRunning(); }), *this};
    }

private:
    bool Succeeded() const;
    std::shared_ptr<ContentLoad> mLoad;
};

// Loads content by its key, which is an address or a label. Files that aren't on this device yet are first downloaded from the
// host (the setting "content_host"), checked, and kept in a cache, where Assets finds them.
//
//     bool there = co_await Content::Download("chapter_1"); // or start it, and ask the ticket how far it is
//     auto doll = co_await Content::Load<Sprite>("toys.png[doll]");
namespace Content {

void Open(const std::string& appVersion); // call it at the app's start, so that Assets finds the files downloaded earlier
ContentTicket Download(std::vector<std::string> keys);
inline ContentTicket Download(std::string key) { return Download(std::vector{std::move(key)}); }
bool IsHere(const std::string& key); // all that it needs, in any version
// After a failed download: whether an older version of all that the key needs is here. If so, the app goes on with it until it
// loads another scene. Load and LoadScene do this by themselves.
bool GoBack(const std::string& key);
// Downloads the key, unless it is here and no newer version is known. If that fails, an older one will do.
Task<bool> Provide(std::string key);
// Where the host has a file of the content's folder "host", such as "news.txt".
std::string UrlOf(const std::string& file);
std::string KeyOfSprite(const std::string& address); // the file from which the sprite is made; empty for a recipe without a file

// Loads an asset of any kind. Null if that fails.
template <class T> Task<std::shared_ptr<T>> Load(std::string address) {
    std::string key = std::is_same_v<T, Sprite> ? KeyOfSprite(address) : address;
    bool there = (key.empty() && !address.empty()) || co_await Provide(key);
    std::shared_ptr<T> asset = there ? Assets::Current().Load<T>(address, "the game's code") : nullptr;
    if (asset)
        co_await asset->Prepare();
    co_return asset;
}
Task<Ref<Object>> Copy(std::string address, Ref<Object> parent = {}); // copies a template. Null if that fails
ContentTicket LoadScene(std::string address);                         // downloads the scene, and then replaces the present one

} // namespace Content
} // namespace Engine
