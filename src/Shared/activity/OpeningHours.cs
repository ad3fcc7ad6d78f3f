namespace Shared;

/// <summary>The hours of a day in which something is open. Tables write "12 14" for the time from 12:00 to 14:00.</summary>
public readonly record struct OpeningHours(int Start, int End)
{
    public static OpeningHours Read(string cell) =>
        CellNumbers.All(cell, ' ') is [var start, var end, ..] ? new OpeningHours(start, end) : default;

    public bool Has(int hour) => hour >= Start && hour < End;
}
