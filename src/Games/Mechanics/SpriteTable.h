#pragma once
#include "Games/Base/Prelude.h"

namespace Games {

// One line of a puzzle's table of pictures.
struct SpriteRecord {
    std::string FIELD(_Id);
    Ref<Sprite> FIELD(_Sp);
};

// Of two records with one id the later counts. An id that isn't there gives no picture.
inline Ref<Sprite> GetSpriteFromList(const std::vector<SpriteRecord>& records, const std::string& id) {
    auto found = std::find_if(records.rbegin(), records.rend(), [&](const SpriteRecord& record) { return record._Id == id; });
    return found == records.rend() ? nullptr : found->_Sp;
}

inline Ref<Sprite> GetSpriteFromList(const std::vector<SpriteRecord>& records, int id) {
    return GetSpriteFromList(records, std::to_string(id));
}

// The same for a table of a data asset, which may be missing.
template <class Database, class Id>
Ref<Sprite> GetSpriteFromList(const Ref<Database>& database, std::vector<SpriteRecord> Database::* table, const Id& id) {
    return database ? GetSpriteFromList((*database).*table, id) : nullptr;
}

// A plain list: a number outside it gives no picture.
inline Ref<Sprite> GetSpriteFromList(const std::vector<Ref<Sprite>>& sprites, int index) {
    return index >= 0 && index < std::ssize(sprites) ? sprites[index] : nullptr;
}

} // namespace Games
