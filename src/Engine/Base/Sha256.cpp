#include "Engine/Base/Sha256.h"

#include <fmt/format.h>
#include <openssl/evp.h>

namespace Engine {

Sha256::Sha256() : mContext(EVP_MD_CTX_new(), EVP_MD_CTX_free) { EVP_DigestInit_ex(mContext.get(), EVP_sha256(), nullptr); }

void Sha256::Add(std::string_view bytes) { EVP_DigestUpdate(mContext.get(), bytes.data(), bytes.size()); }

std::string Sha256::Finish() {
    unsigned char hash[EVP_MAX_MD_SIZE];
    unsigned size = 0;
    EVP_DigestFinal_ex(mContext.get(), hash, &size);
    return fmt::format("{:02x}", fmt::join(hash, hash + size, ""));
}

} // namespace Engine
