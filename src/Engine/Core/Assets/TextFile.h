#pragma once
#include "Engine/Core/Assets/Asset.h"

namespace Engine {

// Any file as it is, for code that reads formats of its own.
class TextFile : public Asset {
public:
    explicit TextFile(std::string text) : mText(std::move(text)) {}
    const std::string& Text() const { return mText; }

private:
    std::string mText;
};

} // namespace Engine
