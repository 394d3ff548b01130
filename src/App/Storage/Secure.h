#pragma once
#include <string>
#include <string_view>

// Stored records, in files and on the backend alike, are the Base64 text of their AES encryption. It is a weak one, which only
// keeps players from editing their stars. A better one couldn't read the records that they have.
namespace Quarrow::App::Secure {

std::string Encrypt(std::string_view plain, std::string_view key);
// Empty, with a warning, for what is damaged or was written under another key.
std::string Decrypt(std::string_view encrypted, std::string_view key);

std::string ProgressKey(); // a setting

} // namespace Quarrow::App::Secure
