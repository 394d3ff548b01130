#include "Engine/Content/Content.h"

#include "Engine/Base/Log.h"
#include "Engine/Content/ContentHost.h"
#include "Engine/Core/Assets/SceneFile.h"
#include "Engine/Core/Objects/World.h"

#include <fmt/format.h>

#include <algorithm>

namespace Engine {

static ContentHost& Host() { return World::Current().Part<ContentHost>(); }

void Content::Open(const std::string& appVersion) { Host().SetAppVersion(appVersion); }

// ---- Tickets ----

struct ContentLoad {
    struct Item {
        Catalogue::File file;
        WebTicket ticket = {};
        int64_t bytesHere = 0; // if the ticket doesn't know how much is done
    };
    std::vector<Item> items;
    size_t next = 0;
    std::string problem;
    bool isOutdated = false; // the host no longer has a file
    bool running = true, succeeded = false;
};

bool ContentTicket::IsRunning() const { return mLoad->running; }
bool ContentTicket::Succeeded() const { return mLoad->succeeded; }

void ContentTicket::Cancel() {
    if (std::exchange(mLoad->running, false))
        for (const ContentLoad::Item& item : mLoad->items)
            if (item.ticket.IsRunning())
                Host().Abandon(item.file);
}

int64_t ContentTicket::BytesReceived() const { return Host().BytesOfCatalogue() + BytesDone(); }

int64_t ContentTicket::BytesDone() const {
    int64_t bytes = 0;
    for (const ContentLoad::Item& item : mLoad->items)
        bytes += std::max(item.bytesHere, std::min(item.ticket.BytesDone(), item.file.size));
    return bytes;
}

int64_t ContentTicket::BytesTotal() const {
    int64_t bytes = 0;
    for (const ContentLoad::Item& item : mLoad->items)
        bytes += item.file.size;
    return bytes;
}

float ContentTicket::Completion() const {
    if (mLoad->succeeded)
        return 1;
    return static_cast<float>(BytesDone()) / static_cast<float>(std::max<int64_t>(1, BytesTotal()));
}

// ---- Downloads ----

// Several of these run at the same time. Each takes the next file of the list until none is left.
static Task<> DownloadInTurn(std::shared_ptr<ContentLoad> load) {
    while (load->running && load->problem.empty() && load->next < load->items.size()) {
        ContentLoad::Item& item = load->items[load->next++];
        std::string problem;
        for (int attempt = 0; attempt < 3 && load->running && !Host().IsHere(item.file); attempt++) {
            item.ticket = Host().Bring(item.file);
            WebResponse answer = co_await item.ticket;
            problem = answer.Problem();
            if (answer.code >= 400 && answer.code < 500) { // the studio has published anew, and the old file is gone
                load->isOutdated = true;
                Host().ConnectAgain();
            }
        }
        if (Host().IsHere(item.file))
            item.bytesHere = item.file.size;
        else
            load->problem = problem;
    }
}

static Task<> DownloadFromWeb(std::shared_ptr<ContentLoad> load) {
    std::vector<Task<>> lines;
    for (int i = 0; i < 16; i++) // many at once, because each small file takes some frames, even on a fast connection
        lines.push_back(DownloadInTurn(load));
    for (const Task<>& line : lines)
        co_await line;
}

// Its progress is even. If it has to fail, it does so half-way.
static Task<> DownloadFromStandIn(std::shared_ptr<ContentLoad> load, std::string link) {
    double begin = World::Current().UnscaledNow();
    const auto [seconds, fails] = LocalContent::sBehaviourOf(link);
    for (double way = 0; way < 1;) {
        co_await NextFrame();
        if (!load->running)
            co_return;
        way = seconds > 0 ? std::min(1.0, (World::Current().UnscaledNow() - begin) / seconds) : 1;
        if (way >= 0.5 && fails) {
            load->problem = "no connection";
            co_return;
        }
        for (ContentLoad::Item& item : load->items)
            item.bytesHere = static_cast<int64_t>(static_cast<double>(item.file.size) * way);
    }
    std::vector<Catalogue::File> files;
    for (const ContentLoad::Item& item : load->items)
        files.push_back(item.file);
    Host().StandIn()->Arrive(files);
}

static Task<bool> DownloadAll(std::shared_ptr<ContentLoad> load, std::vector<std::string> keys) {
    // Meanwhile, another download may get a newer catalogue, or go back to the old one. Then other files are needed.
    for (bool isSecondTry = false;;) {
        co_await Host().Connect(keys);
        co_await Host().Check(keys);
        ContentHost::Need need = Host().NeedOf(keys);
        if (!need.unknown.empty() || (!need.missing.empty() && !Host().IsConnected())) {
            if (Host().IsConnected())
                LogError("There is no content {}", need.unknown);
            co_return false;
        }
        if (need.missing.empty())
            break;
        for (Catalogue::File& file : need.missing)
            load->items.push_back({std::move(file)});
        if (Host().StandIn())
            co_await DownloadFromStandIn(load, fmt::format("{}/{}", LocalContent::cAddress, fmt::join(keys, ",")));
        else
            co_await DownloadFromWeb(load);
        if (!load->running)
            co_return false;
        if (load->isOutdated && !std::exchange(isSecondTry, true)) {
            load->items.clear();
            load->next = 0;
            load->problem.clear();
        } else if (!load->problem.empty()) {
            LogWarning("{} can't be downloaded: {}", fmt::join(keys, ", "), load->problem);
            co_return false;
        }
    }
    Host().Keep(keys);
    co_return true;
}

static Task<> Run(std::shared_ptr<ContentLoad> load, std::vector<std::string> keys, std::string scene) {
    bool succeeded = co_await DownloadAll(load, keys) || (!scene.empty() && load->running && Host().GoBack(keys));
    if (succeeded && !scene.empty()) {
        co_await NextFrame(); // the code that asked for it may not be ready yet
        if (load->running)
            Guard(nullptr, [&] { succeeded = World::Current().LoadScene(scene); });
    }
    if (std::exchange(load->running, false))
        load->succeeded = succeeded;
}

ContentTicket Content::Download(std::vector<std::string> keys) {
    auto load = std::make_shared<ContentLoad>();
    Run(load, std::move(keys), "");
    return ContentTicket(load);
}

bool Content::GoBack(const std::string& key) { return Host().GoBack({key}); }
bool Content::IsHere(const std::string& key) { return Host().NeedOf({key}).IsMet(); }

// ---- Loads ----

std::string Content::KeyOfSprite(const std::string& address) {
    std::string key = address.substr(0, address.find_first_of("[:"));
    return key.find_first_of("./") != std::string::npos || Assets::Current().Named(key) ? key : "";
}

ContentTicket Content::LoadScene(std::string address) {
    auto load = std::make_shared<ContentLoad>();
    Run(load, {address}, address);
    return ContentTicket(load);
}

Task<Ref<Object>> Content::Copy(std::string address, Ref<Object> parent) {
    bool isRoot = !parent;
    auto file = co_await Load<SceneFile>(address);
    Ref<Object> original = file ? file->Template() : nullptr;
    co_return original && (parent || isRoot) ? original->Copy(parent) : nullptr;
}

} // namespace Engine
