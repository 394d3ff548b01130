#pragma once
#include "Engine/Core/Objects/Component.h"

namespace Flow {

// Something whose text translators work on. Found by its id in a chapter's table of texts.
class Localizable {
public:
    virtual std::string GetStandardText() const = 0;
    virtual void SetStandardText(const std::string& text) = 0;
    virtual std::string GetDescription() const = 0; // written for the translators
    virtual std::string GetStringId() const = 0;
    virtual std::string GetOtherStringId() const { return GetStringId(); } // by which a table may know it too
};

} // namespace Flow
