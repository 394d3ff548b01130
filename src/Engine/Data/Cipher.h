#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace Engine {

// AES with a 128-bit key in ECB mode with PKCS#7 padding. The key is the first 16 bytes of the text given, or that text
// followed by zeros.
std::string EncryptAes(std::string_view plain, std::string_view key);
// Nothing if the key is wrong or the bytes are damaged.
std::optional<std::string> DecryptAes(std::string_view bytes, std::string_view key);

std::string ToBase64(std::string_view bytes); // has padding, and no line breaks
std::optional<std::string> FromBase64(std::string_view text);

std::string NewGuid(); // random, "0f8fad5b-d9cb-469f-a165-70867728950e"

} // namespace Engine
