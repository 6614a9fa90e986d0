#include "core/sound/sound_names.h"

#include <cctype>

namespace game {

// Puts an underscore before each capital but a leading one, so neighbours are split too: "HVBomb"
// gives h_v_bomb.
std::string SoundFileOf(std::string_view name) {
    std::string file;
    for (char c : name) {
        if (std::isupper(static_cast<unsigned char>(c)) && !file.empty()) file += '_';
        file += char(std::tolower(static_cast<unsigned char>(c)));
    }
    return file;
}

} // namespace game
