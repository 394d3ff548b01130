#pragma once
#include <functional>
#include <set>
#include <string>
#include <vector>

namespace Engine {

// Lists the files of a folder of the content, whether they came with the app or were downloaded.
class Listing {
public:
    static Listing& Current();
    // Returns addresses of files that may be in a folder. Those that Assets doesn't find are left out.
    using Source = std::function<std::vector<std::string>(const std::string& folder)>;
    void AddSource(Source source) { mSources.push_back(std::move(source)); }

    // The addresses of the JSON files directly in a folder, such as "games/KH/0/cards/". Empty if the folder doesn't exist.
    std::set<std::string> JsonFilesIn(const std::string& folder) const;

private:
    std::vector<Source> mSources;
};

} // namespace Engine
