/*
 * Makes readable names out of runtime type information by demangling them, dropping some
 * namespaces and putting dots between the rest.
 */
#include "core/type_name.h"

#include <cstdlib>
#include <cxxabi.h>

namespace game {

std::string FullTypeName(const std::type_info& type) {
    int status = 0;
    // The result is allocated with malloc, hence the free below, which also accepts the null of a
    // failure.
    char* readable = abi::__cxa_demangle(type.name(), nullptr, nullptr, &status);
    std::string name = readable ? readable : type.name();
    std::free(readable);
    for (std::string_view dropped : {"(anonymous namespace)::", "game::"})
        for (size_t at; (at = name.find(dropped)) != name.npos;) name.erase(at, dropped.size());
    for (size_t at; (at = name.find("::")) != name.npos;) name.replace(at, 2, ".");
    return name;
}

std::string ShortTypeName(const std::type_info& type) {
    std::string name = FullTypeName(type);
    // Without a dot rfind gives npos, and adding 1 wraps it to 0, so the whole name is kept.
    return name.substr(name.rfind('.') + 1);
}

} // namespace game
