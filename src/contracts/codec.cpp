/*
 * Writes and reads values in the wire format of Protocol Buffers, led by the engine's descriptions
 * of types instead of code for each record. Writing goes from EncodeValue through PutRecord,
 * PutField and PutContent, which calls PutRecord again for a record inside. Reading goes from
 * DecodeValue through Reader's Record, Value, and Element or Content, with a new Reader for each
 * record inside and one Allowance for all. A failure travels up as false: EncodeValue then drops
 * its output, while DecodeValue may leave its target half filled.
 */
#include "contracts/codec.h"

#include <bit>
#include <cstring>

namespace contracts {

using engine::Bytes;
using engine::Field;
using engine::Type;

namespace {

// The wire types of the format, which take the low three bits of a header. The group types 3 and 4
// have no name here, and Skip refuses them.
enum Kind : uint32_t { Varint = 0, Eight = 1, Length = 2, Four = 5 };

// A list or a Maybe has no kind of its own: what it holds is written under its own header, so the
// element decides.
Kind KindOf(const Type& type) {
    switch (type.kind) {
    case Type::Float: return Four;
    case Type::Double: return Eight;
    case Type::Text:
    case Type::Bytes:
    case Type::Record: return Length;
    case Type::List:
    case Type::Maybe: return KindOf(*type.element);
    default: return Varint;
    }
}

// An enumeration without a list of names accepts any number.
bool IsNamed(const Type& type, int64_t value) { return type.nameCount == 0 || engine::FindName(type, value); }

// Copied rather than cast, so neither the alignment nor the declared type of the memory matters.
template <class N>
N As(const void* value) {
    N number;
    std::memcpy(&number, value, sizeof number);
    return number;
}

// ---- writing

void PutVarint(Bytes& out, uint64_t value) {
    // Seven bits go into a byte, the lowest first, and the top bit says that more follow. 300
    // becomes AC 02, and 0 still takes one byte.
    for (; value >= 0x80; value >>= 7) out.push_back(uint8_t(value | 0x80));
    out.push_back(uint8_t(value));
}

template <class N>
void PutPlain(Bytes& out, const void* value) {
    // The wire wants the low byte first, and the memory is copied as it is.
    static_assert(std::endian::native == std::endian::little);
    auto* bytes = static_cast<const uint8_t*>(value);
    out.insert(out.end(), bytes, bytes + sizeof(N));
}

// A text or bytes, their length first.
template <class T>
void PutWhole(Bytes& out, const void* value) {
    auto& bytes = *static_cast<const T*>(value);
    PutVarint(out, bytes.size());
    out.insert(out.end(), bytes.begin(), bytes.end());
}

bool PutRecord(Bytes& out, const void* value, const engine::Record& record);

bool PutContent(Bytes& out, const void* value, const Type& type) {
    switch (type.kind) {
    case Type::Bool: PutVarint(out, As<bool>(value)); return true;
    // The cast extends the sign to 64 bits, as the format demands, so -1 takes ten bytes.
    case Type::Int32: PutVarint(out, uint64_t(As<int32_t>(value))); return true;
    case Type::UInt32: PutVarint(out, As<uint32_t>(value)); return true;
    case Type::Int64:
    case Type::UInt64: PutVarint(out, As<uint64_t>(value)); return true;
    case Type::Float: PutPlain<float>(out, value); return true;
    case Type::Double: PutPlain<double>(out, value); return true;
    case Type::Enum: {
        const int64_t number = engine::EnumValue(type, value);
        PutVarint(out, uint64_t(number));
        // The number is already in the output when an unnamed one fails, which does no harm
        // because EncodeValue then returns nothing.
        return IsNamed(type, number);
    }
    case Type::Text: PutWhole<std::string>(out, value); return true;
    case Type::Bytes: PutWhole<Bytes>(out, value); return true;
    case Type::Record: {
        // Its length stands before it and takes a byte for most: the content moves up when it needs more.
        const size_t start = out.size();
        out.push_back(0);
        if (!PutRecord(out, value, type.record())) return false;
        Bytes length;
        PutVarint(length, out.size() - start - 1);
        // For a content of 300 bytes the length is AC 02: AC replaces the byte held free, and 02
        // is put in behind it. Up to 127 bytes nothing moves.
        out[start] = length[0];
        out.insert(out.begin() + static_cast<std::ptrdiff_t>(start) + 1, length.begin() + 1, length.end());
        return true;
    }
    default: return false; // a map, or a list of lists, has no place on the wire
    }
}

// Whether it is what a new record holds. As numbers: -0.0 is 0, and no NaN equals another.
bool IsFresh(const void* value, const void* fresh, const Type& type) {
    switch (type.kind) {
    case Type::Bool: return As<bool>(value) == As<bool>(fresh);
    // Signed or not makes no difference here, since equal bits mean equal numbers.
    case Type::Int32:
    case Type::UInt32: return As<int32_t>(value) == As<int32_t>(fresh);
    case Type::Int64:
    case Type::UInt64: return As<int64_t>(value) == As<int64_t>(fresh);
    case Type::Float: return As<float>(value) == As<float>(fresh);
    case Type::Double: return As<double>(value) == As<double>(fresh);
    case Type::Enum: return engine::EnumValue(type, value) == engine::EnumValue(type, fresh);
    case Type::Text:
        return *static_cast<const std::string*>(value) == *static_cast<const std::string*>(fresh);
    case Type::Bytes: return *static_cast<const Bytes*>(value) == *static_cast<const Bytes*>(fresh);
    // A record is never taken as fresh, so one that is a plain field is written even if all in it
    // is.
    default: return false;
    }
}

bool PutField(Bytes& out, const Field& field, const void* value, const void* fresh) {
    const Type& type = *field.type;
    const auto put = [&](const void* content, const Type& as) {
        // The field's number and the kind share one varint: number 1 with a text gives 1 << 3 | 2,
        // which is 0A.
        PutVarint(out, uint64_t(field.number) << 3 | KindOf(as));
        return PutContent(out, content, as);
    };
    // What is held is written even if it is 0 or empty, because being there is itself the
    // information. Only an empty Maybe is left out.
    if (type.kind == Type::Maybe) {
        const void* held = type.get(value);
        return !held || put(held, *type.element);
    }
    if (type.kind == Type::List) {
        // A vector of bools packs its bits and can't give the address of one, so its type has no
        // count, and each bit is copied out first.
        if (!type.count) { // of bools
            for (bool bit : *static_cast<const std::vector<bool>*>(value)) put(&bit, *type.element);
            return true;
        }
        // Each element gets its own header, and an empty list leaves no trace. The const_cast is
        // there because at takes a plain pointer; the element is only read.
        for (size_t i = 0, count = type.count(value); i < count; i++)
            if (!put(type.at(const_cast<void*>(value), i), *type.element)) return false;
        return true;
    }
    // A value equal to that of a new record is left out, since the reader starts from a new record
    // and finds it there. Field::Always has it written all the same.
    return (!(field.flags & Field::Always) && IsFresh(value, fresh, type)) || put(value, type);
}

bool PutRecord(Bytes& out, const void* value, const engine::Record& record) {
    const void* fresh = record.fresh();
    for (const Field* field : record.wire)
        if (!PutField(out, *field, field->In(value), field->In(fresh))) return false;
    // Fields that the reader didn't know were kept with their headers, so they can be added as
    // they are. They come after the known ones, wherever they stood before.
    if (record.undeclared) {
        auto& undeclared = *static_cast<const Bytes*>(record.undeclared->In(value));
        out.insert(out.end(), undeclared.begin(), undeclared.end());
    }
    return true;
}

// ---- reading

// Two bytes can announce a new element of a list, however large an element is. So what is made for them is
// counted, or a small file could fill the memory.
struct Allowance {
    size_t left;

    // Compared before it is subtracted, so left can't wrap around below 0.
    bool Take(size_t size) {
        if (size > left) return false;
        left -= size;
        return true;
    }
};

// Walks once over a span that it doesn't own, with at as the place of the next byte. The allowance
// is a reference, so that records inside draw on the same one and don't start anew.
class Reader {
public:
    Reader(std::span<const uint8_t> bytes, Allowance& allowance) : bytes(bytes), allowance(allowance) {}

    bool Record(void* value, const engine::Record& record) {
        while (at < bytes.size()) {
            const size_t start = at;
            uint64_t header;
            // A header must fit in 32 bits, which leaves 29 for the number, and 0 is no field
            // number.
            if (!Number(header) || header >> 3 == 0 || header >> 32 != 0) return false;
            const auto kind = static_cast<Kind>(header & 7);
            const Field* field = Find(record, header >> 3);
            // A known field of an unexpected kind fails the whole record; only unknown ones are
            // skipped. A plain field that comes twice keeps its last value.
            if (field ? !Value(kind, field->In(value), *field->type) : !Skip(kind)) return false;
            if (!field && record.undeclared) {
                auto& kept = *static_cast<Bytes*>(record.undeclared->In(value));
                const auto from = bytes.begin() + static_cast<std::ptrdiff_t>(start);
                kept.insert(kept.end(), from, bytes.begin() + static_cast<std::ptrdiff_t>(at));
            }
        }
        return true;
    }

private:
    std::span<const uint8_t> bytes;
    Allowance& allowance;
    size_t at = 0;

    // Fields mostly come in order, and most records are short.
    static const Field* Find(const engine::Record& record, uint64_t number) {
        for (const Field* field : record.wire)
            if (uint64_t(field->number) == number) return field;
        return nullptr;
    }

    bool Number(uint64_t& number) {
        number = 0;
        // Ten bytes of seven bits are enough for 64, so the loop ends before shift 70. Running out
        // of bytes before one below 0x80 is a failure. AC 02 gives 44 + (2 << 7) = 300.
        for (int shift = 0; shift < 70 && at < bytes.size(); shift += 7) {
            const uint8_t byte = bytes[at++];
            number |= uint64_t(byte & 0x7f) << shift;
            if (byte < 0x80) return true;
        }
        return false;
    }

    bool Part(std::span<const uint8_t>& part) {
        uint64_t length;
        // Compared with what is left rather than by adding to at, since a huge length could
        // overflow the sum.
        if (!Number(length) || length > bytes.size() - at) return false;
        part = bytes.subspan(at, length);
        at += length;
        return true;
    }

    bool Skip(Kind kind) {
        uint64_t number;
        std::span<const uint8_t> part;
        switch (kind) {
        case Varint: return Number(number);
        case Length: return Part(part);
        case Eight:
        case Four: {
            const size_t size = kind == Eight ? 8 : 4;
            // As at doesn't pass the end, the difference can't wrap around.
            if (size > bytes.size() - at) return false;
            at += size;
            return true;
        }
        }
        return false;
    }

    template <class N>
    bool Plain(void* value) {
        if (sizeof(N) > bytes.size() - at) return false;
        std::memcpy(value, &bytes[at], sizeof(N));
        at += sizeof(N);
        return true;
    }

    bool Value(Kind kind, void* value, const Type& type) {
        if (type.kind == Type::List) return Element(kind, value, type);
        if (type.kind == Type::Maybe) {
            // Its size counts with the record that it is a part of, unless it lives on its own.
            return (type.get(value) || allowance.Take(type.element->size)) &&
                   Value(kind, type.make(value), *type.element);
        }
        return kind == KindOf(type) && Content(value, type);
    }

    bool Element(Kind kind, void* list, const Type& type) {
        const Type& element = *type.element;
        // Numbers may also come packed, as one run under a single header, though PutField doesn't
        // write them so. 03 01 AC 02 holds the elements 1 and 300. Texts and records use Length
        // themselves and so can't be packed.
        if (kind == Length && KindOf(element) != Length) {
            std::span<const uint8_t> packed;
            if (!Part(packed)) return false;
            Reader values(packed, allowance);
            // The element's own kind is passed on, so the inner call takes the path for a single
            // element.
            while (values.at < packed.size())
                if (!values.Element(KindOf(element), list, type)) return false;
            return true;
        }
        if (kind != KindOf(element)) return false;
        if (!type.count) { // of bools
            bool bit;
            // Nothing is taken from the allowance, as each bit has cost at least a byte of input.
            if (!Content(&bit, element)) return false;
            static_cast<std::vector<bool>*>(list)->push_back(bit);
            return true;
        }
        const size_t count = type.count(list);
        // Has to come before resize, so that the memory is counted before it is claimed.
        if (!allowance.Take(element.size)) return false;
        type.resize(list, count + 1);
        return Content(type.at(list, count), element);
    }

    bool Content(void* value, const Type& type) {
        uint64_t number;
        std::span<const uint8_t> part;
        switch (type.kind) {
        case Type::Float: return Plain<float>(value);
        case Type::Double: return Plain<double>(value);
        case Type::Text:
            if (!Part(part)) return false;
            static_cast<std::string*>(value)->assign(part.begin(), part.end());
            return true;
        case Type::Bytes:
            if (!Part(part)) return false;
            static_cast<Bytes*>(value)->assign(part.begin(), part.end());
            return true;
        // The inner Reader sees only its part, so a record can't read past its own length.
        case Type::Record: return Part(part) && Reader(part, allowance).Record(value, type.record());
        case Type::List:
        case Type::Map:
        case Type::Maybe: return false;
        default: break;
        }
        if (!Number(number)) return false;
        switch (type.kind) {
        // Any number but 0 and 1 fails.
        case Type::Bool: *static_cast<bool*>(value) = number == 1; return number <= 1;
        case Type::Enum: {
            const auto known = int64_t(number);
            // A number without a name fails the whole decoding, just as PutContent refuses to
            // write one.
            if (!IsNamed(type, known)) return false;
            engine::SetEnum(type, value, known);
            return true;
        }
        case Type::Int32: // a negative one comes with 64 bits
        // Only the low 32 bits are kept: -1 comes as 64 set bits and leaves FFFFFFFF, which is -1
        // again as an int32.
        case Type::UInt32: *static_cast<uint32_t*>(value) = uint32_t(number); return true;
        default: std::memcpy(value, &number, sizeof number); return true;
        }
    }
};

// An enumeration on its own is written as a record that has it as its only field.
constexpr uint8_t OnlyField = 1 << 3 | Varint;

} // namespace

// A record on its own has no length before it and simply ends with the bytes. An enumeration of
// value 5 becomes 08 05.
std::optional<Bytes> EncodeValue(const void* value, const Type& type) {
    Bytes out;
    if (type.kind == Type::Enum) out.push_back(OnlyField);
    const bool isGood =
        type.kind == Type::Record ? PutRecord(out, value, type.record()) : PutContent(out, value, type);
    if (!isGood) return {};
    return out;
}

// The target must be new, because fields that don't occur in the bytes are left untouched.
bool DecodeValue(std::span<const uint8_t> bytes, void* fresh, const Type& type) {
    if (type.kind != Type::Record) {
        const engine::Record one({{"", &type, 0, 1, Field::None}}, {}, nullptr);
        // An enumeration needs nothing made for it, so the allowance can be 0.
        Allowance none{0};
        return Reader(bytes, none).Record(fresh, one);
    }
    // 16 MiB and 64 bytes for each byte of input: 1000 bytes may have 16841216 made for them.
    Allowance allowance{(16 << 20) + bytes.size() * 64};
    return Reader(bytes, allowance).Record(fresh, type.record());
}

} // namespace contracts
