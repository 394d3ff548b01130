#pragma once
#include "Engine/Core/Assets/Asset.h"
#include "Engine/Core/Objects/Object.h"
#include "Engine/Core/Time/Routine.h"

#include <cstdint>

namespace Engine {

struct ContentLoad;
class Sprite;

// A download or the load of a scene under way; awaited, it tells whether all went well. It is only a ticket: dropping it
// stops nothing.
class ContentTicket {
public:
    explicit ContentTicket(std::shared_ptr<ContentLoad> load) : mLoad(std::move(load)) {}
    bool IsRunning() const;
    void Cancel(); // counts as failed, at once, and stops what no other download wants
    int64_t BytesDone() const;
    int64_t BytesTotal() const; // of what was missing on this device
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

// Content by key, wherever it is: a key is an address or a label. What the host (the setting "content_host") has, and this
// device hasn't yet, is downloaded first, checked, and kept in a cache where Assets finds it.
//
//     bool there = co_await Content::Download("chapter_1"); // or start it, and ask the ticket how far it is
//     auto doll = co_await Content::Load<Sprite>("toys.png[doll]");
namespace Content {

void Open(); // at the app's start: Assets finds what earlier runs have downloaded
ContentTicket Download(std::vector<std::string> keys);
inline ContentTicket Download(std::string key) { return Download(std::vector{std::move(key)}); }
Task<int64_t> DownloadSize(std::string key); // in bytes; 0 when all is there
bool IsHere(const std::string& key);
std::string KeyOfSprite(const std::string& address); // what it is made from; empty for a recipe that names no file

// Any kind of asset; null when it can't be had.
template <class T> Task<std::shared_ptr<T>> Load(std::string address) {
    std::string key = std::is_same_v<T, Sprite> ? KeyOfSprite(address) : address;
    bool there = (key.empty() && !address.empty()) || IsHere(key) || co_await Download(key);
    std::shared_ptr<T> asset = there ? Assets::Current().Load<T>(address, "the game's code") : nullptr;
    if (asset)
        co_await asset->Prepare();
    co_return asset;
}
Task<Ref<Object>> Copy(std::string address, Ref<Object> parent = {}); // of a template; none when it can't be had
ContentTicket LoadScene(std::string address);                         // replaces the scene when all is there

} // namespace Content
} // namespace Engine
