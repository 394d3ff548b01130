#include "Engine/Content/Catalogue.h"

#include "Engine/Base/File.h"
#include "Engine/Base/Log.h"
#include "Engine/Base/Sha256.h"
#include "Engine/Core/Assets/JsonText.h"
#include "Engine/Data/Record.h"

#include <nlohmann/json.hpp>

#include <algorithm>
#include <set>

namespace Engine {
namespace fs = std::filesystem;

using Files = std::map<std::string, Catalogue::File>;

std::vector<std::string> Catalogue::FilesBelow(const std::string& folder) const {
    std::vector<std::string> paths;
    for (auto file = files.lower_bound(folder); file != files.end() && file->first.starts_with(folder); ++file)
        paths.push_back(file->first);
    return paths;
}

std::vector<std::string> Catalogue::FilesIn(const std::string& folder) const {
    std::vector<std::string> paths = FilesBelow(folder);
    std::erase_if(paths, [&](const std::string& path) { return path.find('/', folder.size()) != std::string::npos; });
    return paths;
}

std::set<std::string> Catalogue::Reach(std::vector<std::string> keys) const {
    std::set<std::string> reached;
    while (!keys.empty()) {
        std::string key = std::move(keys.back());
        keys.pop_back();
        key.resize(std::min(key.find('['), key.size())); // the file of the whole picture
        if (!reached.insert(key).second)
            continue;
        std::vector<std::string> next;
        if (auto name = names.find(key); name != names.end())
            next = name->second;
        else if (const std::vector<std::string>* named = Assets::Current().Named(key))
            next = *named;
        else if (key.ends_with('/'))
            next = FilesBelow(key);
        else if (auto file = files.find(key); file != files.end())
            next = file->second.uses;
        keys.insert(keys.end(), next.begin(), next.end());
    }
    return reached;
}

Catalogue Catalogue::PartFor(const std::vector<std::string>& keys) const {
    std::set<std::string> reached = Reach(keys);
    Catalogue part;
    for (const std::string& key : reached)
        if (auto file = files.find(key); file != files.end())
            part.files.insert(*file);
    for (const auto& [name, named] : names)
        if (std::ranges::all_of(named, [&](const std::string& key) { return reached.contains(key); }))
            part.names[name] = named;
    return part;
}

std::set<std::string_view> Catalogue::Hashes() const {
    std::set<std::string_view> hashes;
    for (const auto& [path, file] : files)
        hashes.insert(file.sha256);
    return hashes;
}

bool Catalogue::Lists(const std::vector<std::string>& keys) const {
    return std::ranges::all_of(keys, [&](const std::string& key) {
        return names.contains(key) || files.contains(key) || (key.ends_with('/') && !FilesBelow(key).empty());
    });
}

// A path with braces, such as "doors/{value}.png", stands for every file that it could mean. Braces stand for no slash.
static void AddMatches(const std::string& path, const Files& files, std::set<std::string>& uses) {
    size_t open = path.find('{'), close = path.rfind('}');
    if (files.contains(path))
        uses.insert(path);
    if (open == std::string::npos || close == std::string::npos || path.find('.', close) == std::string::npos)
        return;
    std::string begin = path.substr(0, open), end = path.substr(close + 1);
    for (auto file = files.lower_bound(begin); file != files.end() && file->first.starts_with(begin); ++file)
        if (file->first.ends_with(end) && std::ranges::count(file->first, '/') == std::ranges::count(path, '/'))
            uses.insert(file->first);
}

// Finds the texts that are paths of files, from the content folder or from the folder of the present file. A path of a folder
// stands for the files in it, because templates put their names behind it: "{folder}/lamp.png".
static void FindUses(const Json& json, const fs::path& folder, const Catalogue& catalogue, std::set<std::string>& uses) {
    if (json.is_structured()) {
        for (const Json& part : json)
            FindUses(part, folder, catalogue, uses);
    } else if (json.is_string()) {
        std::string text = json.get<std::string>();
        text.resize(std::min(text.find_first_of("[:"), text.size())); // it may name a part of the picture, or be a recipe with it
        for (const std::string& path : {text, (folder / text).lexically_normal().generic_string()})
            AddMatches(path, catalogue.files, uses);
        if (text.find('/') != std::string::npos) // a single word has many meanings
            std::ranges::copy(catalogue.FilesIn((fs::path(text) / "").generic_string()), std::inserter(uses, uses.end()));
    }
}

static std::vector<std::string> UsesOf(const std::string& path, const Json& json, const Catalogue& catalogue) {
    std::set<std::string> uses;
    if (catalogue.files.contains(path + ".json"))
        uses.insert(path + ".json");
    FindUses(json, fs::path(path).parent_path(), catalogue, uses);
    uses.erase(path);
    return {uses.begin(), uses.end()};
}

static std::string Hash(const std::string& text) {
    Sha256 hash;
    hash.Add(text);
    return hash.Finish();
}

// The web server is often another user.
static constexpr fs::perms cReadable = fs::perms::group_read | fs::perms::others_read;
static constexpr fs::perms cOpen = cReadable | fs::perms::group_exec | fs::perms::others_exec; // for folders

static void Allow(const fs::path& published, fs::perms added) {
    std::error_code error; // it may belong to somebody else
    fs::permissions(published, added, fs::perm_options::add, error);
}

// Deletes the files that no catalogue has listed for a while. The time of such a file is when it was replaced.
static void DeleteOldFiles(const fs::path& published, const std::set<std::string_view>& before,
                           const std::set<std::string_view>& now) {
    auto time = fs::file_time_type::clock::now();
    for (const auto& entry : fs::directory_iterator(published)) {
        std::string name = entry.path().filename();
        if (name.size() != Catalogue::cHashLength || now.contains(name))
            continue;
        std::error_code error; // the file may belong to somebody else
        if (before.contains(name))
            fs::last_write_time(entry, time, error);
        else if (entry.last_write_time() < time - std::chrono::weeks(8))
            fs::remove(entry, error);
    }
}

// Where the files are, by their paths below the folders. Of several with the same path, the last folder's counts.
static std::map<fs::path, fs::path> FilesOf(const std::vector<std::string>& folders) {
    std::map<fs::path, fs::path> files;
    for (const fs::path folder : folders)
        for (const auto& entry : fs::recursive_directory_iterator(folder))
            if (entry.is_regular_file())
                files[entry.path().lexically_relative(folder)] = entry.path();
    return files;
}

// One that is served unchanged, under its own name.
static bool PublishPlain(const fs::path& source, const fs::path& name, const fs::path& to) {
    fs::path copy = to;
    for (const fs::path& folder : name.parent_path()) {
        fs::create_directory(copy /= folder);
        Allow(copy, cOpen | fs::status(to).permissions()); // who may publish here may do so inside too
    }
    copy /= name.filename(); // which may belong to somebody else
    std::optional<std::string> text = ReadFile(source);
    return text && (ReadFile(copy) == text || ReplaceFile(copy, *text, true));
}

static bool PublishByHash(const fs::path& source, const std::string& path, Catalogue& catalogue, const fs::path& to) {
    std::optional<std::string> text = ReadFile(source);
    if (!text)
        return false;
    ParsedJson json;
    if (path.ends_with(".json") && (json = ParseJson(*text)).value.is_discarded()) {
        LogError("{}: {}", path, json.mistake);
        return false;
    }
    const std::string hash = Hash(*text);
    catalogue.files[path] = {hash, static_cast<int64_t>(text->size()), UsesOf(path, json.value, catalogue)};
    if (!fs::exists(to / hash) || fs::file_size(to / hash) != text->size())
        fs::copy_file(source, to / hash, fs::copy_options::overwrite_existing);
    Allow(to / hash, cReadable);
    return true;
}

static bool AddNames(const std::vector<std::string>& folders, Catalogue& catalogue) {
    for (const std::string& folder : folders)
        for (auto& [name, keys] : Assets::ReadNames(folder))
            catalogue.names[name] = std::move(keys);
    auto isFolder = [&](const std::string& key) {
        return std::ranges::any_of(folders, [&](const fs::path& folder) { return fs::is_directory(folder / key); });
    };
    bool areSound = true;
    for (const auto& [name, keys] : catalogue.names)
        for (const std::string& key : keys)
            if (!catalogue.files.contains(key) && !catalogue.names.contains(key) && !isFolder(key)) {
                LogError("names.json: {} stands for {}, which doesn't exist", name, key);
                areSound = false;
            }
    return areSound;
}

bool Publish(const std::vector<std::string>& folders, const fs::path& to) try {
    if (fs::create_directories(to))
        Allow(to, cOpen);
    Catalogue catalogue;
    const std::map<fs::path, fs::path> sources = FilesOf(folders);
    auto isPlain = [](const fs::path& path) { return *path.begin() == Catalogue::cPlainFolder; };
    // The settings aren't published, nor an editor's copies of them, such as "settings.json~": they contain keys, and the app has
    // them already. Nor are hidden files, such as ".git".
    for (const auto& [path, source] : sources)
        if (!isPlain(path) && !path.native().starts_with("settings.json") &&
            ("/" + path.generic_string()).find("/.") == std::string::npos)
            catalogue.files[path.generic_string()];
    bool isSound = true;
    for (const auto& entry : catalogue.files)
        isSound &= PublishByHash(sources.at(entry.first), entry.first, catalogue, to);
    if (!AddNames(folders, catalogue) || !isSound)
        return false; // so far, players notice nothing
    for (const auto& [path, source] : sources)
        if (isPlain(path) && !PublishPlain(source, path.lexically_relative(Catalogue::cPlainFolder), to))
            return false;
    Catalogue old = FromJson<Catalogue>(ReadFile(to / Catalogue::cFile).value_or("")).value_or(Catalogue());
    auto now = std::chrono::floor<TimeSpan>(std::chrono::system_clock::now());
    catalogue.published = std::max(now, old.published + TimeSpan(1)); // the clocks of two publishers may differ
    DeleteOldFiles(to, old.Hashes(), catalogue.Hashes());
    return ReplaceFile(to / Catalogue::cFile, ToJson(catalogue), true); // last, when all files that it lists are there
} catch (const fs::filesystem_error& error) {
    LogError("{}", error.what());
    return false;
}

} // namespace Engine
