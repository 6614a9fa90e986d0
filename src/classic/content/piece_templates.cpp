#include <fmt/core.h>

#include "classic/content/look.h"
#include "classic/content/template_table.h"
#include "classic/pieces/simple_chip.h"

namespace classic {

using engine::Builder;
using engine::Ref;
using engine::Template;

namespace {

constexpr std::string_view letters = "ROYGBP";

} // namespace

void AddPieceTemplates(TemplateTable& table) {
    for (int id = 0; id < MaxBlockColor; ++id) {
        std::string name = fmt::format("EffSimple{}", letters[size_t(id)]);
        table.Add(Template<SimpleChip>(name, [id, name](Builder& build) {
            Builder piece = build.Child(name);
            AddLook(piece, fmt::format("piece_{}", char(std::tolower(letters[size_t(id)]))), PieceOrder);
            auto chip = piece.Add<SimpleChip>();
            chip->id = id;
            return chip;
        }));
    }
}

} // namespace classic
