#include "App/Storage/Secure.h"

#include "Engine/Base/Log.h"
#include "Engine/Data/Cipher.h"
#include "Engine/Data/Settings.h"

#include <bit>

namespace Quarrow::App::Secure {

using namespace Engine;

// Whether this is UTF-8 without control characters. With a wrong key, the cipher's own check fails to notice it in one of 250
// cases, and gives random bytes.
static bool IsText(std::string_view bytes) {
    int missing = 0; // bytes that the current character still needs
    for (unsigned char byte : bytes) {
        int ones = std::countl_one(byte);
        bool isControl = byte < ' ' && byte != '\t' && byte != '\n' && byte != '\r';
        if (isControl || ones > 4 || (ones == 1) != (missing > 0))
            return false;
        missing = ones > 1 ? ones - 1 : missing - ones;
    }
    return missing == 0;
}

std::string Encrypt(std::string_view plain, std::string_view key) { return ToBase64(EncryptAes(plain, key)); }

std::string Decrypt(std::string_view encrypted, std::string_view key) {
    std::optional<std::string> bytes = FromBase64(encrypted);
    std::optional<std::string> plain = bytes ? DecryptAes(*bytes, key) : std::nullopt;
    if (plain && IsText(*plain))
        return *plain;
    LogWarning("Decode Exception: {}", bytes ? "damaged, or written under another key" : "not Base64");
    return "";
}

std::string ProgressKey() { return Settings::Current().Text("progress_key"); }

} // namespace Quarrow::App::Secure
