import type { ProjectRecord } from './project-record';
import { readTexts } from './record-texts';

it('reads the numbers in a JSON text, even if they are texts there', () => {
  const SettingJson = '[{"CalculatorSettings":{"PsType":"3","PsIDConfig":[{"PsIDType":"2"}]}}]';
  const project = readTexts({ Id: 'P1', SettingJson } as Partial<ProjectRecord> as ProjectRecord);
  expect(project.SettingJsonObj).toEqual([
    { CalculatorSettings: { PsType: 3, PsIDConfig: [{ PsIDType: 2 }] } },
  ]);
});
