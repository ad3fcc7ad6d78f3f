namespace Client;

/// <summary>Training books.</summary>
public class SysTrainingWarrior : Singleton<SysTrainingWarrior>
{
    public void Init()
    {
    }

    public int GetBookCount(int nBookId) => 0;
    public int GetTrainingBookCount() => 0;
    public int GetCardTrainingAdvTechType(int nGuid) => -1;
    public Shared.CSVTrainingBookInfo.Item? GetMeterialBookCSVItem(Shared.CSVTrainingBookInfo.Item? kBook) => null;
    public velmorprotocol.TrainingCardData? GetTrainingCardData(int guid) => null;
    public velmorprotocol.TrainingCardInfo? GetTrainingCardInfo() => null;
    public int GetCurTrainingAdvTechId(int guid) => 0;

    public List<int> GetAllCSVIDBySubType(List<int> kColors) => [];
}
