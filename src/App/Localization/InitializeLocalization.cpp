#include "App/Localization/LocalizationTable.h"

namespace Quarrow::App {

// Hands the app's table to the LocalizationTable.
class InitializeLocalization : public Component {
public:
    std::vector<Ref<TextFile>> FIELD(localeCsv);

    void Started() override { LocalizationTable::Instance()->Initialize(localeCsv); }
};

COMPONENT(InitializeLocalization)

} // namespace Quarrow::App
