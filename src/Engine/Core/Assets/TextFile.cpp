/*
 * Loads a file as plain text. A file that isn't UTF-8 is reported but still delivered, and one
 * that can't be read gives null.
 */
#include "Engine/Core/Assets/TextFile.h"

#include "Engine/Base/Log.h"

#include <nlohmann/json.hpp>

namespace Engine {

static bool IsUtf8(const std::string& text) try {
    // dump throws on bytes that aren't valid UTF-8.
    Json(text).dump();
    return true;
} catch (const Json::exception&) {
    return false;
}

ASSET(TextFile, [](const std::string& address, const std::string& askedBy) -> std::shared_ptr<Asset> {
    std::optional<std::string> text = Assets::Current().ReadFile(address, askedBy);
    if (text && !IsUtf8(*text))
        LogError("{}, asked for by {}, isn't saved as UTF-8, so some letters are wrong", address, askedBy);
    return text ? std::make_shared<TextFile>(std::move(*text)) : nullptr;
})

} // namespace Engine
