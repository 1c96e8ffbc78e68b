/*
 * Checks the codec against protobuf, with descriptors built at run time from the same Members
 * lists that the codec uses. While static objects are set up, the list included at the end hands
 * each key and type to AllTypes, which gathers them in one file descriptor. The test then has the
 * library build its messages and compares both ways: the library writes the samples again, and the
 * codec writes again what the library has filled in.
 */
#include <map>
#include <memory>
#include <typeindex>

#include <google/protobuf/descriptor.pb.h>
#include <google/protobuf/dynamic_message.h>

#include "client/wire/Codec.h"
#include "tests/client/wire/Bytes.h"
#include "tests/client/wire/Samples.h"

// A public library is told of every type by its list of members. It has to read and write the same bytes. To it a date
// and an entry of a map are messages, numbers of 8 bits and enumerations plain integers. The platform of a sign-in,
// which is told by the number of an empty field, is left out.
namespace vanta {
namespace {

using google::protobuf::DescriptorProto;
using google::protobuf::FieldDescriptor;
using google::protobuf::FieldDescriptorProto;
using google::protobuf::Message;
using google::protobuf::Reflection;

// Has no body, as it is only named in decltype, where it gives the pair type that stands for an
// entry of a map.
template <class Key, class Value>
std::pair<Key, Value> EntryIn(const OrderedMap<Key, Value>&);

// What the library is told. Templates only gather what there is to tell; that keeps the compiler's work short.
class Description {
public:
    using Describe = void (*)(Description& types, DescriptorProto& message);

    // Describes the type at once, but only notes its name under the key. The library's messages do
    // not exist until Build.
    void Add(int key, std::type_index type, Describe describe) { _names[key] = MessageOf(type, describe); }

    // The member pointer goes unused as a value; it is there so that Member can be deduced from
    // it. What is neither a record, a pair nor a date becomes a message with the single field 1,
    // as the codec writes it.
    template <class T>
    static void DescribeType(Description& types, DescriptorProto& message) {
        if constexpr (Record<T>) {
            T::Members([&]<class Member, class Owner>(int number, const char* name, Member Owner::*) {
                types.AddField(message, number, name, KindOf<Member>());
            });
        } else if constexpr (PairValue<T>) {
            types.AddField(message, 1, "key", KindOf<typename T::first_type>());
            types.AddField(message, 2, "value", KindOf<typename T::second_type>());
        } else if constexpr (std::is_same_v<T, DateTime>) {
            // A zigzag type, since the codec writes the count -1 as 1. A plain INT64 would read it
            // as 1.
            types.AddField(message, 1, "count", {FieldDescriptorProto::TYPE_SINT64});
            types.AddField(message, 2, "unit", {FieldDescriptorProto::TYPE_UINT32});
        } else {
            types.AddField(message, 1, "value", KindOf<T>());
        }
    }

    // The library's messages by key; none, with the reason on the console, if the types make no sense to it.
    std::map<int, const Message*> Build() {
        std::map<int, const Message*> messages;
        _file.set_name("protocol");
        const google::protobuf::FileDescriptor* file = _pool.BuildFile(_file);
        if (!file) return messages;
        for (auto& [key, name] : _names) {
            // The bare name is enough, since the file is given no package. The prototypes belong
            // to _factory and live no longer than it does.
            messages[key] = _factory.GetPrototype(file->FindMessageTypeByName(name));
        }
        return messages;
    }

private:
    struct Kind {
        FieldDescriptorProto::Type type;
        bool isList = false;
        // Of a message.
        const std::type_info* message = nullptr;
        Describe describe = nullptr;
    };

    // A list is its element marked as repeated, a map a list of pairs, and an optional just what
    // it holds, since the library tracks by itself whether a field is there. Records, pairs and
    // dates only carry a pointer to their DescribeType, which AddField follows later.
    template <class T>
    static constexpr Kind KindOf() {
        if constexpr (IsList<T>) {
            Kind kind = KindOf<typename T::value_type>();
            kind.isList = true;
            return kind;
        } else if constexpr (IsMap<T>) {
            return KindOf<std::vector<decltype(EntryIn(T()))>>();
        } else if constexpr (OptionalValue<T>) {
            return KindOf<typename T::value_type>();
        } else if constexpr (Record<T> || PairValue<T> || std::is_same_v<T, DateTime>) {
            return {FieldDescriptorProto::TYPE_MESSAGE, false, &typeid(T), DescribeType<T>};
        } else if constexpr (TextValue<T>) {
            return {FieldDescriptorProto::TYPE_STRING};
        } else if constexpr (std::is_same_v<T, float>) {
            return {FieldDescriptorProto::TYPE_FLOAT};
        } else if constexpr (std::is_same_v<T, double>) {
            return {FieldDescriptorProto::TYPE_DOUBLE};
        } else if constexpr (std::is_same_v<T, bool>) {
            return {FieldDescriptorProto::TYPE_BOOL};
        } else {
            // Enumerations and 8-bit numbers land here too. A negative INT32 takes ten bytes, as
            // in the codec.
            return {sizeof(T) == 8 ? FieldDescriptorProto::TYPE_INT64 : FieldDescriptorProto::TYPE_INT32};
        }
    }

    void AddField(DescriptorProto& message, int number, const char* name, const Kind& kind) {
        // Members with number 0 do not travel, and the library allows no field 0.
        if (number == 0) return;
        FieldDescriptorProto& field = *message.add_field();
        field.set_name(name);
        field.set_number(number);
        field.set_label(kind.isList ? FieldDescriptorProto::LABEL_REPEATED : FieldDescriptorProto::LABEL_OPTIONAL);
        field.set_type(kind.type);
        // This may add more messages to _file while the present one is half done. Repeated
        // messages are held by pointer, so the references message and field stay valid.
        if (kind.message) field.set_type_name(MessageOf(*kind.message, kind.describe));
    }

    // The name of the message that a value of this type is.
    std::string MessageOf(std::type_index type, Describe describe) {
        // The name is entered before the type is described, so a type that contains itself finds
        // it and the recursion ends. Names count up from Message0, and a type used in many places
        // is described once.
        auto [known, isNew] = _messages.emplace(type, "Message" + std::to_string(_messages.size()));
        if (isNew) {
            DescriptorProto& message = *_file.add_message_type();
            message.set_name(known->second);
            describe(*this, message);
        }
        return known->second;
    }

    google::protobuf::FileDescriptorProto _file;
    google::protobuf::DescriptorPool _pool;
    google::protobuf::DynamicMessageFactory _factory;
    std::map<std::type_index, std::string> _messages;
    std::map<int, std::string> _names;
};

Description& AllTypes() {
    // Made on first use, because static objects call this before main and their order across files
    // is not fixed. It is never destroyed.
    static Description& types = *new Description;
    return types;
}

// Gives each value another number, odd ones so that dates are in the largest unit.
class Filler {
public:
    // Repeated fields get two values, so that a list of more than one is tried. Nested messages
    // are filled to the bottom, which needs types that do not contain themselves.
    void Fill(Message& message) {
        for (int i = 0; i < message.GetDescriptor()->field_count(); ++i) {
            const FieldDescriptor* field = message.GetDescriptor()->field(i);
            AddValue(message, field);
            if (field->is_repeated()) AddValue(message, field);
        }
    }

private:
    void AddValue(Message& message, const FieldDescriptor* field) {
        const Reflection& values = *message.GetReflection();
        bool isOneOfMany = field->is_repeated();
        // Picks the Add method for a repeated field and the Set method for a single one. Both take
        // the same arguments.
        auto put = [&](auto set, auto add, auto value) { (values.*(isOneOfMany ? add : set))(&message, field, value); };
        // Runs over the odd numbers from 1 to 199, starting with 3. They fit into 8 bits and are
        // never 0, which the library would write once it is set, but the codec leaves out.
        int number = ++_count % 100 * 2 + 1;
        switch (field->cpp_type()) {
            case FieldDescriptor::CPPTYPE_INT32:
                return put(&Reflection::SetInt32, &Reflection::AddInt32, number);
            case FieldDescriptor::CPPTYPE_INT64:
                return put(&Reflection::SetInt64, &Reflection::AddInt64, number);
            case FieldDescriptor::CPPTYPE_FLOAT:
                return put(&Reflection::SetFloat, &Reflection::AddFloat, number);
            case FieldDescriptor::CPPTYPE_DOUBLE:
                return put(&Reflection::SetDouble, &Reflection::AddDouble, number);
            case FieldDescriptor::CPPTYPE_BOOL:
                return put(&Reflection::SetBool, &Reflection::AddBool, true);
            case FieldDescriptor::CPPTYPE_STRING:
                return put(&Reflection::SetString, &Reflection::AddString, std::to_string(number));
            // Gives units from 1 to 5. Unit 0 would be written by the library but not by the
            // codec, and 15 allows only two counts.
            case FieldDescriptor::CPPTYPE_UINT32:
                // Only units of dates are of this type.
                return values.SetUInt32(&message, field, 1 + number % 5);
            default:
                Fill(*(isOneOfMany ? values.AddMessage(&message, field) : values.MutableMessage(&message, field)));
        }
    }

    int _count = 0;
};

TEST(IndependentDecoder, AgreesOnEveryType) {
    std::map<int, const Message*> messages = AllTypes().Build();
    for (const Sample& sample : Samples()) {
        std::unique_ptr<Message> message(messages.at(sample.key)->New());
        SCOPED_TRACE(sample.key);
        EXPECT_TRUE(message->ParseFromString(sample.bytes));
        // It would write them as they came.
        message->DiscardUnknownFields();
        EXPECT_EQ(ToHex(message->SerializeAsString()), ToHex(sample.bytes));

        // Now the other way: each field is filled, also those the sample leaves empty, and the
        // codec has to read and write what the library made.
        message->Clear();
        Filler().Fill(*message);
        std::string bytes = message->SerializeAsString();
        WireWriter writer;
        DataProtoModel::Serialize(sample.key, DataProtoModel::Deserialize(sample.key, {}, bytes), writer);
        EXPECT_EQ(ToHex(writer.Bytes()), ToHex(bytes));
    }
}

// One row of the type list, with the function that describes the type in place of the codec's own
// reading and writing.
struct DescribedType {
    int key;
    const std::type_info& type;
    Description::Describe describe;
};

template <class T>
constexpr DescribedType Described(int key) {
    return {key, typeid(T), Description::DescribeType<T>};
}

struct DescribedTypes {
    // Works through its side effect alone: the object keeps nothing, and the rows are in AllTypes
    // once it is built.
    DescribedTypes(std::initializer_list<DescribedType> types) {
        for (const DescribedType& type : types) AllTypes().Add(type.key, type.type, type.describe);
    }
};

}
}

// The included list is written in terms of KeyedType and WireTypes. Renamed, it registers the
// types here instead of with the codec. This has to stand behind the other includes, whose own
// uses of the names it would change.
#define KeyedType Described
#define WireTypes DescribedTypes
#include "client/wire/EveryType.inc"
