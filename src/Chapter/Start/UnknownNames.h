#pragma once

namespace Quarrow::Common {

// Nothing else would tell the author of a chapter about a misspelt name: what waits for it just never happens.
// Nor about two texts with the same id, of which only one is translated.
void WarnOfUnknownNames();

} // namespace Quarrow::Common
