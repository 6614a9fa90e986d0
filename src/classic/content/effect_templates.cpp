#include "classic/content/template_table.h"

namespace classic {

void AddEffectTemplates(TemplateTable&) {}

} // namespace classic
