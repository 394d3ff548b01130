#include "Engine/Content/Content.h"

#include "Engine/Base/File.h"
#include "Engine/Base/Log.h"
#include "Engine/Content/ContentHost.h"
#include "Engine/Core/Assets/SceneFile.h"
#include "Engine/Core/Objects/World.h"
#include "Engine/Data/Settings.h"

#include <fmt/ranges.h>

#include <algorithm>

namespace Engine {

static ContentHost& Host() { return World::Current().Part<ContentHost>(); }
static InstalledContent& Installed() { return Host().installed; }

void Content::Open(const std::string& appVersion) { Installed().SetAppVersion(appVersion); }

std::string Content::UrlOf(const std::string& file) {
    std::string host = Settings::Current().Text("content_host");
    return host.ends_with('/') ? host + file : host + "/" + file;
}

// ---- Tickets ----

struct ContentLoad {
    struct Item {
        std::string path;
        Catalogue::File file;
        WebTicket ticket = {};
        int64_t bytesHere = 0; // if the ticket doesn't know how much is done
    };
    std::vector<Item> items;
    size_t next = 0;
    size_t lacking = 0; // so many of them the host lacks
    std::string problem;
    bool running = true, succeeded = false;
};

bool ContentTicket::IsRunning() const { return mLoad->running; }
bool ContentTicket::Succeeded() const { return mLoad->succeeded; }

void ContentTicket::Cancel() {
    if (!std::exchange(mLoad->running, false))
        return;
    for (const ContentLoad::Item& item : mLoad->items)
        if (item.ticket.IsRunning())
            Host().Abandon(item.file);
    Host().LeaveAlone(); // whoever gives up has waited long enough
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

static int64_t BytesUnderWay(const ContentLoad& load) {
    int64_t bytes = 0;
    for (const ContentLoad::Item& item : load.items)
        if (item.ticket.IsRunning())
            bytes += item.file.size - item.ticket.BytesDone();
    return bytes;
}

// Several of these run at the same time. Each takes the next file of the list until none is left. Only few large files come at
// the same time, because those that are incomplete when the connection is lost have to come anew.
static Task<> DownloadInTurn(std::shared_ptr<ContentLoad> load, bool onlyHelps) {
    while (load->running && load->problem.empty() && load->next < load->items.size()) {
        if (onlyHelps && BytesUnderWay(*load) > 2 << 20) {
            co_await NextFrame();
            continue;
        }
        ContentLoad::Item& item = load->items[load->next++];
        if (!IsMissing(InstalledContent::PathOf(item.file.sha256))) // another download has brought it meanwhile
            co_await Installed().Check({{item.path, item.file}});
        if (Installed().Find(item.path, item.file)) {
            item.bytesHere = item.file.size;
            continue;
        }
        item.ticket = Host().Bring(item.file);
        WebResponse answer = co_await item.ticket;
        if (answer.Ok() || !load->running)
            continue;
        if (answer.code == 403 || answer.code == 404 || answer.code == 410) {
            load->lacking++; // the others may be there
            continue;
        }
        load->problem = answer.Problem();
        Host().LeaveAlone();
    }
}

static Task<> DownloadFromWeb(std::shared_ptr<ContentLoad> load) {
    if (!Installed().HasRoomFor(ContentTicket(load).BytesTotal()))
        load->problem = "there is no room for it";
    std::vector<Task<>> lines;
    for (int i = 0; i < 16; i++) // many at once, because each small file takes some frames, even on a fast connection
        lines.push_back(DownloadInTurn(load, i >= 4));
    for (const Task<>& line : lines)
        co_await line;
}

static Task<> DownloadFromStandIn(std::shared_ptr<ContentLoad> load, std::string link) {
    std::vector<std::string> hashes;
    for (const ContentLoad::Item& item : load->items)
        hashes.push_back(item.file.sha256);
    bool succeeded = co_await LocalContent::Current()->Download(link, hashes, [load](double way) {
        for (ContentLoad::Item& item : load->items)
            item.bytesHere = static_cast<int64_t>(static_cast<double>(item.file.size) * way);
        return load->running;
    });
    load->problem = succeeded ? "" : "no connection";
}

// Brings what the keys lack in the host's newest version. If the host doesn't answer, any version will do.
static Task<bool> DownloadAll(std::shared_ptr<ContentLoad> load, std::vector<std::string> keys) {
    co_await Installed().CheckDownloads(keys);
    for (bool hasAskedAgain = false; !Installed().IsOpen(keys);) {
        // What has come is used even if another download has failed meanwhile, so that the host is left alone.
        ContentHost::Offer offer = co_await Host().Ask(load->next > 0 || !Installed().Has(keys));
        // If this place of the host is behind, with an older catalogue, it only serves for what isn't here yet.
        if (!offer || (offer != Host().Newest() && Installed().Has(keys)))
            co_return Installed().Has(keys);
        if (!offer->Lists(keys)) // an older one doesn't know new chapters
            offer = Host().Newest();
        co_await Installed().Check(offer->PartFor(keys).files);
        InstalledContent::Need need = Installed().NeedOf(keys, *offer);
        if (need.IsMet()) {
            Installed().Install(keys, *offer);
            break;
        }
        if (!need.unknown.empty()) {
            LogError("There is no content {}", need.unknown);
            co_return false;
        }
        load->items.clear();
        load->next = load->lacking = 0;
        for (const auto& [path, file] : need.missing)
            load->items.push_back({path, file});
        if (LocalContent::Current())
            co_await DownloadFromStandIn(load, fmt::format("{}/{}", LocalContent::cAddress, fmt::join(keys, ",")));
        else
            co_await DownloadFromWeb(load);
        if (!load->running)
            co_return false;
        if (load->lacking == load->items.size()) {
            if (!std::exchange(hasAskedAgain, true)) {
                Host().Forget(); // the studio may have published anew
                continue;
            }
            load->problem = "the host lacks its files";
        }
        if (!load->problem.empty()) {
            LogWarning("{} can't be downloaded: {}", fmt::join(keys, ", "), load->problem);
            co_return false;
        }
        // If some are still lacking, only a part of the host has the new ones yet. Then each try brings more.
    }
    co_return true;
}

static Task<> Run(std::shared_ptr<ContentLoad> load, std::vector<std::string> keys, std::string scene) {
    bool succeeded = co_await DownloadAll(load, keys);
    if (!scene.empty()) {
        co_await NextFrame();                                      // the code that asked for it may not be ready yet
        succeeded = load->running && Installed().Open(keys, true); // an older version will do
        if (succeeded)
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

bool Content::GoBack(const std::string& key) { return Installed().Open({key}); }
bool Content::IsHere(const std::string& key) { return Installed().Has({key}); }

// ---- Loads ----

Task<bool> Content::Provide(std::string key) {
    co_await Installed().CheckDownloads({key});
    ContentHost::Offer newest = Installed().IsOwnSceneOpen() ? nullptr : Host().Usable(); // an own scene stays in its version too
    co_return Installed().IsOpen({key}) || Installed().Has({key}, newest.get()) || co_await Download(key) || GoBack(key);
}

std::string Content::KeyOfSprite(const std::string& address) {
    std::string key = address.substr(0, address.find_first_of("[:"));
    bool isName = Assets::Current().Named(key) || (Host().Usable() && Host().Usable()->names.contains(key));
    return isName || key.find_first_of("./") != std::string::npos ? key : "";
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
    // The parent may have been destroyed meanwhile.
    co_return original && (parent || isRoot) ? original->Copy(parent) : nullptr;
}

} // namespace Engine
