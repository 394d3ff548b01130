/*
 * Encrypts and decrypts text with AES, converts bytes to and from Base64 and makes random GUIDs,
 * using OpenSSL. Both AES functions share RunAes, which differs only in the direction. Input that
 * can't be decrypted or decoded gives an empty optional, while a failure to encrypt or to get
 * random numbers throws.
 */
#include "Engine/Data/Cipher.h"

#include <algorithm>
#include <fmt/format.h>
#include <openssl/evp.h>
#include <openssl/rand.h>

#include <array>
#include <memory>
#include <stdexcept>

namespace Engine {

using Byte = unsigned char;
static const Byte* BytesOf(std::string_view text) { return reinterpret_cast<const Byte*>(text.data()); }
static Byte* BytesOf(std::string& text) { return reinterpret_cast<Byte*>(text.data()); }

static std::optional<std::string> RunAes(std::string_view input, std::string_view keyText, bool encrypt) {
    std::array<Byte, 16> key{};
    // Copies at most 16 bytes of the key text; a shorter one leaves the remaining bytes at zero.
    keyText.copy(reinterpret_cast<char*>(key.data()), key.size());
    std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> cipher(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    // Padding adds 1 to 16 bytes when encrypting, so 16 bytes of input become 32. The real length
    // is known only after the final call.
    std::string output(input.size() + key.size(), '\0');
    int length = 0, rest = 0;
    if (!EVP_CipherInit_ex(cipher.get(), EVP_aes_128_ecb(), nullptr, key.data(), nullptr, encrypt) ||
        !EVP_CipherUpdate(cipher.get(), BytesOf(output), &length, BytesOf(input), static_cast<int>(input.size())) ||
        !EVP_CipherFinal_ex(cipher.get(), BytesOf(output) + length, &rest))
        return {};
    output.resize(static_cast<size_t>(length + rest));
    return output;
}

std::string EncryptAes(std::string_view plain, std::string_view key) { return RunAes(plain, key, true).value(); }
std::optional<std::string> DecryptAes(std::string_view bytes, std::string_view key) { return RunAes(bytes, key, false); }

std::string ToBase64(std::string_view bytes) {
    std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0'); // the library ends it with a zero
    text.resize(static_cast<size_t>(EVP_EncodeBlock(BytesOf(text), BytesOf(bytes), static_cast<int>(bytes.size()))));
    return text;
}

std::optional<std::string> FromBase64(std::string_view text) {
    // The library passes over white space and reads "=" anywhere as a zero.
    static constexpr std::string_view cAlphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
    // Everything from the first character outside the alphabet on must be padding: "QQ==" has its
    // end at 2 and a padding of 2.
    size_t end = std::min(text.find_first_not_of(cAlphabet), text.size()), padding = text.size() - end;
    if (text.size() % 4 != 0 || padding > 2 || text.substr(end) != std::string_view("==").substr(0, padding))
        return {};
    std::string bytes(text.size() / 4 * 3, '\0');
    if (EVP_DecodeBlock(BytesOf(bytes), BytesOf(text), static_cast<int>(text.size())) < 0)
        return {};
    // The library decodes each "=" to a zero byte as well, so "QQ==" gives 3 bytes, of which 1
    // remains.
    bytes.resize(bytes.size() - padding);
    return bytes;
}

std::string NewGuid() {
    std::array<Byte, 16> bytes;
    if (RAND_bytes(bytes.data(), bytes.size()) != 1)
        throw std::runtime_error("The system has no random numbers to give");
    bytes[6] = (bytes[6] & 0x0f) | 0x40; // version 4: random
    // Sets the top two bits to 10, the variant of standard GUIDs, so the fourth group begins with
    // 8, 9, a or b.
    bytes[8] = (bytes[8] & 0x3f) | 0x80;
    std::string text;
    for (size_t i = 0; i < bytes.size(); i++)
        text += fmt::format("{}{:02x}", i == 4 || i == 6 || i == 8 || i == 10 ? "-" : "", bytes[i]);
    return text;
}

} // namespace Engine
