using Engine;
using Shared;

namespace Client;

/// <summary>Random names, and whether a name may be used.</summary>
public class SYSNameSystem
{
    private const int LastMan = 2;

    private static SYSNameSystem? ms_kInstance;

    private readonly List<string> m_kSurnameList = [];
    private readonly List<string> m_kManNameList = [];
    private readonly List<string> m_kFemaleNameList = [];

    public static SYSNameSystem Instance()
    {
        if (ms_kInstance is null)
        {
            ms_kInstance = new SYSNameSystem();
            ms_kInstance.Init();
        }

        return ms_kInstance;
    }

    /// <summary>The names are read again, as after a change of language.</summary>
    public static void Release() => ms_kInstance = null;

    public void Init()
    {
        foreach (var row in CSVName.Instance().m_kItems.Values)
        {
            Add(m_kSurnameList, row.strSurname);
            Add(m_kManNameList, row.strManName);
            Add(m_kFemaleNameList, row.strFemaleName);
        }
    }

    /// <summary>For one of the six characters. A player's name has no blank, and "RuXue" is nobody's.</summary>
    public string GetRandomName(int iCharType)
    {
        var (surname, name) = Parts(iCharType);
        return surname + (surname.Length > 0 ? name.ToLowerInvariant() : name);
    }

    /// <summary>Like the names of those whom the server plays.</summary>
    internal string FullName(int character)
    {
        var (surname, name) = Parts(character);
        return surname.Length > 0 && char.IsAscii(surname[0]) ? $"{surname} {name}" : surname + name;
    }

    /// <summary>What is wrong with the name, or an empty text.</summary>
    public string OnCheckName(string strName)
    {
        var hub = SYSInfoSystem.Instance();
        var name = strName.Trim();
        return hub.GetRegex().IsMatch(name) ? ConstString.Lan("InvalidName")
            : name.Length < hub.GetNameLimit(0) ? Error(UICharacterSelect.NameError.NE_Short)
            : name.Length > hub.GetNameLimit(1) ? Error(UICharacterSelect.NameError.NE_Long)
            : SYSSensitiveWord.Instance().CheckSensitiveWord(name) ? Error(UICharacterSelect.NameError.NE_SensitiveWord)
            : "";
    }

    private static string Error(UICharacterSelect.NameError error) => UTF8String.m_kCharacterNameError[(int)error];

    private static void Add(List<string> list, string? name)
    {
        if (!string.IsNullOrEmpty(name))
        {
            list.Add(name);
        }
    }

    // The last name of a list is never drawn.
    private static string Draw(List<string> list) => list.ElementAtOrDefault(Chance.Range(0, Math.Max(list.Count - 1, 0))) ?? "";

    // The first three characters are men.
    private (string Surname, string Name) Parts(int character)
    {
        var language = Game.Instance()!.Data!.GetCurrentLanguage(true);
        return (language is ELanguage.ja or ELanguage.ko ? "" : Draw(m_kSurnameList),
            Draw(character <= LastMan ? m_kManNameList : m_kFemaleNameList));
    }
}
