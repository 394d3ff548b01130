/*
 * Hashes bytes with an OpenSSL context that the constructor starts, Add feeds and Finish closes,
 * so nothing can be added after Finish.
 */
#include "Engine/Base/Sha256.h"

#include <fmt/ranges.h>
#include <openssl/evp.h>

#include <fstream>

namespace Engine {

Sha256::Sha256() : mContext(EVP_MD_CTX_new(), EVP_MD_CTX_free) { EVP_DigestInit_ex(mContext.get(), EVP_sha256(), nullptr); }

void Sha256::Add(std::string_view bytes) { EVP_DigestUpdate(mContext.get(), bytes.data(), bytes.size()); }

std::string Sha256::Finish() {
    unsigned char hash[EVP_MAX_MD_SIZE];
    unsigned size = 0;
    EVP_DigestFinal_ex(mContext.get(), hash, &size);
    // Two digits per byte keep leading zeros: 10 gives "0a".
    return fmt::format("{:02x}", fmt::join(hash, hash + size, ""));
}

std::string Sha256::OfFile(const std::filesystem::path& path) {
    std::ifstream file(path, std::ios::binary);
    Sha256 hash;
    for (char chunk[65536]; file.read(chunk, sizeof chunk).gcount() > 0;)
        hash.Add({chunk, static_cast<size_t>(file.gcount())});
    // An empty file still has a hash. Only a failed open or read gives the empty string.
    return file.is_open() && !file.bad() ? hash.Finish() : "";
}

} // namespace Engine
