#pragma once
#include <functional>
#include <set>
#include <string>
#include <vector>

namespace Engine {

// Tells which files a folder of the content holds on this device, be they in the content folders or downloaded.
class Listing {
public:
    static Listing& Current();
    // Gives the addresses of files that may be in a folder. Those that Assets doesn't find are left out.
    using Source = std::function<std::vector<std::string>(const std::string& folder)>;
    void AddSource(Source source) { mSources.push_back(std::move(source)); }

    // The addresses of the JSON files right in "games/KH/0/cards/". A folder that isn't there is empty.
    std::set<std::string> JsonFilesIn(const std::string& folder) const;

private:
    std::vector<Source> mSources;
};

} // namespace Engine
