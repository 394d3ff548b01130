#pragma once
#include "Engine/Core/Assets/Asset.h"

namespace Engine {

// The text of a file, for code that reads other formats than JSON.
class TextFile : public Asset {
public:
    explicit TextFile(std::string text) : mText(std::move(text)) {}
    const std::string& Text() const { return mText; }

private:
    std::string mText;
};

} // namespace Engine
