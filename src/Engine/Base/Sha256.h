#pragma once
#include <memory>
#include <string>
#include <string_view>

struct evp_md_ctx_st;

namespace Engine {

// The SHA-256 of bytes that come piece by piece.
class Sha256 {
public:
    Sha256();
    void Add(std::string_view bytes);
    std::string Finish(); // in lower-case hex

private:
    std::unique_ptr<evp_md_ctx_st, void (*)(evp_md_ctx_st*)> mContext;
};

} // namespace Engine
