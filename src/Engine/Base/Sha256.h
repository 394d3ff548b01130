#pragma once
#include <filesystem>
#include <memory>
#include <string>
#include <string_view>

struct evp_md_ctx_st;

namespace Engine {

// Computes the SHA-256 of bytes that are given piece by piece.
class Sha256 {
public:
    Sha256();
    void Add(std::string_view bytes);
    std::string Finish();                                         // the hash in lower-case hex
    static std::string OfFile(const std::filesystem::path& path); // empty when it can't be read

private:
    std::unique_ptr<evp_md_ctx_st, void (*)(evp_md_ctx_st*)> mContext;
};

} // namespace Engine
