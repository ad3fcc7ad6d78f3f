namespace Shared;

[Table]
public sealed partial class CSVChangeObject
{
    public sealed partial class Item
    {
        public int id;
        public int sceneID;
        public int loadType;
        public string gameObjectName;
        public string prefabName;
        public int transformType;
        public string transform;
        public int beginYear;
        public int beginMonth;
        public int beginDay;
        public int beginHour;
        public int beginMinute;
        public int beginSecond;
        public int endYear;
        public int endMonth;
        public int endDay;
        public int endHour;
        public int endMinute;
        public int endSecond;
    }
}
