using Shared;

namespace velmorprotocol;

/// <summary>One offered package.</summary>
[Message(206)]
public sealed class SCGiftPackageItem
{
    [Always(1)] public int nPackageID; // package id, a row id of CSVGiftPackage
    [Always(2)] public uint BoughtCount; // how many times the player has bought the package
    [Field(3)] public bool checkConditionOK;
    [Field(4)] public uint endTime; // server time in seconds at which the offer ends
}
