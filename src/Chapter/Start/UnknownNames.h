#pragma once

namespace Quarrow::Common {

// Nothing else would tell the author of a chapter about a misspelt name: what waits for it just never happens.
// Nor about two texts or two items with the same id, of which only one counts. Nor about things that stand beside the views:
// their pictures don't load, and what the player has taken lies there again at his next visit.
void WarnOfUnknownNames();

} // namespace Quarrow::Common
