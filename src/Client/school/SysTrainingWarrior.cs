namespace Client;

/// <summary>Training books.</summary>
public class SysTrainingWarrior : Singleton<SysTrainingWarrior>
{
    public void Init()
    {
    }

    public int GetBookCount(int nBookId) => 0;
    public int GetTrainingBookCount() => 0;

    // What a card has trained doesn't count yet: it leads its own arm.
    public int GetCardTrainingAdvTechType(int nGuid) => SYSCardSystem.Instance().FindOneCard(nGuid)?.CsvCard?.nMiliType ?? -1;
    public Shared.CSVTrainingBookInfo.Item? GetMeterialBookCSVItem(Shared.CSVTrainingBookInfo.Item? kBook) => null;
    public velmorprotocol.TrainingCardData? GetTrainingCardData(int guid) => null;
    public velmorprotocol.TrainingCardInfo? GetTrainingCardInfo() => null;
    public int GetCurTrainingAdvTechId(int guid) => Shared.CSVSoldireTech.Instance().Untrained(GetCardTrainingAdvTechType(guid))?.id ?? 0;

    public List<int> GetAllCSVIDBySubType(List<int> kColors) => [];
}
