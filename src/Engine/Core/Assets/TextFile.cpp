#include "Engine/Core/Assets/TextFile.h"

namespace Engine {

ASSET(TextFile, [](const std::string& address, const std::string& askedBy) -> std::shared_ptr<Asset> {
    std::optional<std::string> text = Assets::Current().ReadFile(address, askedBy);
    return text ? std::make_shared<TextFile>(std::move(*text)) : nullptr;
})

} // namespace Engine
