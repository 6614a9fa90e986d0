#include <cstdio>
#include <cstring>

#include "build.h"
#include "cars.h"
#include "engine/lists.h"

// Makes all bodies of the cars and of the workshop around them. The build calls it.
//
//     make_meshes FOLDER [-v] [MODEL...]    into FOLDER/dot/meshes/ and FOLDER/bruno/meshes/; with -v it tells
//                                           where each piece belongs, what it costs and which materials it has
int main(int count, char** arguments) {
    if (count < 2) {
        std::fprintf(stderr, "make_meshes FOLDER [-v] [MODEL...]\n");
        return 2;
    }
    const std::string folder = arguments[1];
    const bool isTalkative = count > 2 && std::strcmp(arguments[2], "-v") == 0;
    const std::vector<std::string> chosen(arguments + (isTalkative ? 3 : 2), arguments + count);
    const std::vector<std::string> both = {folder + "/dot", folder + "/bruno"};
    bool isWritten = true;
    for (const auto& [model, bundles] :
         std::initializer_list<std::pair<cars::Model (*)(), std::vector<std::string>>>{
             {cars::Dot, {both[0]}}, {cars::Bruno, {both[1]}}, {cars::Workshop, both}, {cars::Tools, both}}) {
        const cars::Model made = model();
        if (chosen.empty() || engine::Contains(chosen, made.name))
            isWritten &= cars::Build(made, bundles, isTalkative);
    }
    return isWritten ? 0 : 1;
}
