#include "classic/content/template_table.h"

namespace classic {

void AddBlockerTemplates(TemplateTable&) {}

} // namespace classic
