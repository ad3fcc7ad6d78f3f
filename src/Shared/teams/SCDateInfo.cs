using Shared;

namespace velmorprotocol;

[Message(466)]
public sealed class SCDateInfo
{
    [Field(1)] public DateRoom? kRoom; // the room the player asked for or sits in
}
