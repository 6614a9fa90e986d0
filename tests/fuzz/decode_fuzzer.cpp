#include <cstdlib>

#include "contracts/all_records.h"
#include "contracts/codec.h"

// The first two bytes choose a record, the rest is decoded as one. Whatever can be read must be written and
// read again without a change.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    if (size < 2) return 0;
    const auto& all = contracts::AllRecords();
    const auto& chosen = all[(data[0] + data[1] * 256u) % all.size()];

    auto record = chosen.make();
    if (!contracts::DecodeValue({data + 2, size - 2}, record.get(), *chosen.type)) return 0;
    auto bytes = contracts::EncodeValue(record.get(), *chosen.type);
    if (!bytes) std::abort();
    auto again = chosen.make();
    if (!contracts::DecodeValue(*bytes, again.get(), *chosen.type)) std::abort();
    if (contracts::EncodeValue(again.get(), *chosen.type) != bytes) std::abort();
    return 0;
}
