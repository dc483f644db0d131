#include "client/combat/screen/CombatScreenBase.h"
#include "engine/ui/Button.h"

namespace Korvane::Client {

void CombatScreenBase::HideBackButton() const { _backButton->object().SetActive(false); }

} // namespace Korvane::Client
