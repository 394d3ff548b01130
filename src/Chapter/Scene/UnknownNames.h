#pragma once

namespace Quarrow::Common {

// Nothing else would tell the author of a chapter about a misspelt name: what waits for it just never happens.
void WarnOfUnknownNames();

} // namespace Quarrow::Common
